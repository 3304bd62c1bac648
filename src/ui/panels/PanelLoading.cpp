/*
 * Runs a small loading overlay: one sprite animation builds an emblem, a second takes it apart,
 * and three alpha tweens fade in between. Show starts loop(), which waits in turn for flags set by
 * the animations' callbacks, while onStep moves the letters on. The object switches itself off in
 * onCreated and waits for Show.
 */
#include "ui/panels/PanelLoading.h"

#include "core/Common.h"
#include "engine/core/Engine.h"
#include "engine/text/text.h"

COMPONENT(PanelLoading, labelLoading, loadingGO, alphaTweenR, alphaTweenL, alphaTweenC, coverGO, opening)

void PanelLoading::onCreated() {
  const std::string strLoading = engine::toLower(Common::location) == "cn" ? " " : "Now Loading";
  animIn = loadingGO->add<SpriteAnimation>();
  animIn->Setup(SPRITE_ANIMATION_FPS, "nowloading_", 1, 20, false, [this] { isInFinished = true; });
  animOut = loadingGO->add<SpriteAnimation>();
  animOut->Setup(SPRITE_ANIMATION_FPS, "nowloading_", 21, 41, false, [this] { isOutFinished = true; });
  text.set(strLoading);
  labelLoading->text = strLoading;
  object().setActive(false);
}

// What is answered at once, as each order in a battle, shows no sign of waiting.
void PanelLoading::Show(bool cover) {
  // Only an overlay that was hidden plays its opening; a further Show goes on without it.
  if (!isActive()) opening->restart(true);
  object().setActive(true);
  coverGO->setActive(cover);
  for (auto& tween : {alphaTweenR, alphaTweenL, alphaTweenC}) {
    tween->setEnabled(false);
    tween->setFactor(0);
  }
  // Two loops at once would share the flags and animations, so the old one ends first.
  running.stop();
  running = run(loop());
}

void PanelLoading::onStep() { text.update(engine::Engine::get().clock.delta(), *labelLoading); }

void PanelLoading::fade(bool forward) {
  for (auto& tween : {alphaTweenR, alphaTweenL, alphaTweenC}) tween->play(forward);
}

// Until the overlay is hidden.
Task PanelLoading::loop() {
  const auto builtUp = [this] { return isInFinished; };
  const auto fallenApart = [this] { return isOutFinished; };
  const auto faded = [this] { return !alphaTweenC->isPlaying(); };
  for (;;) {
    // Cleared before playing, or the waits would pass at once on the flags of the last round.
    isInFinished = isOutFinished = false;
    animIn->ResetToBeginning();
    animIn->Play();
    co_await engine::until(builtUp);
    animOut->ResetToBeginning();
    co_await engine::seconds(2);
    fade(true);
    co_await engine::nextFrame();
    co_await engine::until(faded);
    fade(false);
    text.roll(*labelLoading);
    co_await engine::seconds(0.1f);
    animOut->Play();
    co_await engine::until(fallenApart);
  }
}
