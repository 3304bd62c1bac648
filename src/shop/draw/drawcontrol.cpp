/*
 * Runs the light show on two counters: `state` is the step reached by taps and phase ends,
 * `initstate` the last phase whose visuals began. changeStep tells the animator, whose animation
 * calls back into the state methods.
 */
#include "shop/draw/drawcontrol.h"

#include "assets/SoundManager.h"
#include "engine/core/Engine.h"
#include "engine/ui/UiRoot.h"
#include "ui/effects/ParticleControl.h"

COMPONENT(drawcontrol, animator, tapArea, phases, state_1, end_state_1, state_2, end_state_2, state_3,
          end_state_3, state_4, end_state_4, fakeStart, resultPanel)

Ref<drawcontrol> drawcontrol::Create() {
  return engine::Engine::get().templates.instantiate(prefabPath)->componentInChildren<drawcontrol>();
}

void drawcontrol::HideDraw() {
  if (resultPanel) resultPanel->destroy();
  object().parent()->destroy();
}

void drawcontrol::onFirstActive() {
  const engine::Vec2 grown = engine::UiRoot::sizeAbove(object()) / engine::UiRoot::standardRoom;
  // Growths of 1.2 and 1.5 give 1.5 both ways, so the picture is cropped rather than leaving a
  // gap.
  const float factor = std::max(grown.x, grown.y);  // it covers the screen, whatever its shape
  object().setLocalScale({factor, factor, 1});
  tapArea->clicked.add(this, &drawcontrol::fakeStart);
}

void drawcontrol::onStep() { stepPassed += engine::Engine::get().clock.delta(); }

// Each once, and in their order.
void drawcontrol::begin(size_t phase) {
  // When phase 2 comes round again, 2 is not 2 + 1, so its particles don't restart.
  if (phase != initstate + 1) return;
  initstate = phase;
  for (size_t i = 0; i < phases.size(); ++i) phases[i]->setActive(i + 1 == phase);
  if (phase <= phases.size()) ParticleControl::startALLparticleEff(*phases[phase - 1]);
}

void drawcontrol::end_state_1() {
  if (state == wakes) changeStep(waitsForTap);
}
void drawcontrol::end_state_2() { tapArea->object().setActive(true); }
void drawcontrol::end_state_3() {
  // After a tap has already caused the burst, a late end of phase 3 must not announce step 4
  // twice.
  if (state == gathersLight) changeStep(bursts);
}

void drawcontrol::changeStep(int32_t step) {
  stepPassed = 0;
  state = step;
  animator->set("state", step);
  if (onStepChange) onStepChange(step);
}

void drawcontrol::fakeStart() {
  constexpr float shortest = 1;  // that light gathers
  if (!tapArea->object().isActiveSelf()) return;
  if (state == waitsForTap) {
    SoundManager::StopBGM();
    SoundManager::PlaySE("S29");
    SoundManager::PlaySE("S29C");
    changeStep(gathersLight);
  } else if (state == gathersLight && stepPassed > shortest) {
    // A tap 0.4 seconds into the gathering is ignored, one at 1.2 bursts it.
    changeStep(bursts);
  }
}
