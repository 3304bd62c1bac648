/*
 * Receives the calls that an animation clip makes by name. Start, hit, weapon, target effect and
 * completion go to callbacks, each of which may be left unset. Sounds, camera shakes and white
 * fades are carried out right here. An animator without a controller is given a clip in onCreated,
 * so the hit and the end still arrive.
 */
#include "battle/view/effects/UltimateAnimEvent.h"

#include "assets/SoundManager.h"
#include "battle/view/camera/CameraControl.h"
#include "core/async/GetOrAddComponent.h"
#include "engine/animation/Animator.h"
#include "engine/text/numbers.h"
#include "engine/text/text.h"
#include "ui/panels/WhiteMaskPanel.h"

COMPONENT(UltimateAnimEvent, OnEffectStart, OnEffectTargetHit, OnEffectSetWeaponEnable,
          OnEffectTargetPlayEffect, OnEffectCompleted, OnEffectPlaySound, OnEffectCameraShake,
          OnEffectFadeInWhiteScreen, OnEffectFadeOutWhiteScreen)

// The fight waits for these calls, so they come without a clip, too.
void UltimateAnimEvent::onCreated() {
  const auto animator = GetOrAddComponent<engine::Animator>(*this);
  // An animator with a controller of its own is left to play that.
  if (!animator->controller.empty()) return;
  // The start comes at 0 s, the hit at 1 s and the completion at 2.5 s, the very end of the clip.
  const engine::Clip standIn{
      .length = 2.5f,
      .calls = {{0, "OnEffectStart"}, {1, "OnEffectTargetHit", ""}, {2.5f, "OnEffectCompleted"}}};
  animator->setClip("ultimate", engine::Clip::load("battle/ultimate", standIn));
  animator->play("ultimate");
}

void UltimateAnimEvent::OnEffectStart() {
  if (startCB) startCB();
}
void UltimateAnimEvent::OnEffectTargetHit(std::string soundID) {
  // The sound is started before the listener hears of the hit, whose work may take longer.
  OnEffectPlaySound(std::move(soundID));
  if (targetHitCB) targetHitCB();
}
void UltimateAnimEvent::OnEffectSetWeaponEnable(int32_t param) {
  // Any number but 1 hides the weapon.
  if (setWeaponEnableCB) setWeaponEnableCB(param == 1);
}
void UltimateAnimEvent::OnEffectTargetPlayEffect(std::string effectID) {
  if (targetPlayEffectCB) targetPlayEffectCB(effectID);
}
void UltimateAnimEvent::OnEffectCompleted() {
  if (completedCB) completedCB();
}

void UltimateAnimEvent::OnEffectPlaySound(std::string soundID) {
  // A hit may come without a sound: the empty id is skipped here, and the listener is still told.
  if (!soundID.empty()) SoundManager::PlaySE(soundID, false);
}

// Clips write numbers with a dot, whatever the device's language is.
void UltimateAnimEvent::OnEffectCameraShake(std::string param) {
  const auto parts = engine::split(param, '|');
  // Fewer than two parts, or a part that is no number, shakes nothing; parts after the second are
  // ignored.
  if (parts.size() < 2) return;
  const auto amount = engine::toNumber<float>(parts[0]), time = engine::toNumber<float>(parts[1]);
  if (amount && time && CameraControl::instance) CameraControl::instance->Shake(*amount, *time);
}

void UltimateAnimEvent::OnEffectFadeInWhiteScreen(float time) {
  // Play gets 1 to bring the white in and 0 to take it away.
  if (WhiteMaskPanel::instance) WhiteMaskPanel::instance->Play(1, time);
}
void UltimateAnimEvent::OnEffectFadeOutWhiteScreen(float time) {
  if (WhiteMaskPanel::instance) WhiteMaskPanel::instance->Play(0, time);
}
