/*
 * Counts the rounds of the opening and asks the listeners after each whether to stop. watchRound
 * sets up one wait, and onRound counts, asks and sets up the next. Actions given to OnInitDo are
 * queued until onFirstActive has run, and later ones run at once.
 */
#include "story/OpenningScene.h"

#include "assets/ButtonAddSound.h"
#include "core/async/animatorWaiter.h"
#include "engine/ui/Button.h"
#include "ui/effects/AnimateCommon.h"
#include "ui/panels/ScreenManager.h"

COMPONENT(OpenningScene, ani, skipButton)

void OpenningScene::OnInitDo(OwnedAction cb) {
  if (instance && instance->inited)
    cb();
  else
    OnInit.push_back(std::move(cb));
}

void OpenningScene::onFirstActive() {
  inited = true;
  ScreenManager::instance()->HideLoading(0);
  watchRound();
  ButtonAddSound::addNormalBtnSound(skipButton)->clicked.add(this, &OpenningScene::onSkipClick);
  skipButton->object().setActive(false);
  for (const OwnedAction& action : std::exchange(OnInit, {})) action();
}

void OpenningScene::watchRound() {
  // With two rounds done the mark is 2.98, shortly before the third is over.
  const float almostOver = static_cast<float>(loopedTimes) + 0.98f;
  animatorWaiter::waitPlayFinish(object(), ani, "testtttt", almostOver, false, [this] { onRound(); });
}

void OpenningScene::onRound() {
  ++loopedTimes;
  bool isEnough = false;
  OnLoopTimesChange(isEnough);
  if (isEnough) AnimateCommon::Stop(ani);
  watchRound();
}

void OpenningScene::onSkipClick() {
  // A skip during the first round counts as a round, so listeners that test loopedTimes > 0 agree.
  if (loopedTimes == 0) loopedTimes = 1;
  // The answer is not used: a skip does not stop the animation here.
  bool ignored = false;
  OnLoopTimesChange(ignored);
}
