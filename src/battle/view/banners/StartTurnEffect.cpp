/*
 * Shows the number of the turn that begins, with a sound. ShowEffect writes the number, resets the
 * frame and lets it run Play, which waits, closes the frame and reports the end.
 */
#include "battle/view/banners/StartTurnEffect.h"

#include "assets/SoundDefine.h"
#include "assets/SoundManager.h"
#include "battle/view/banners/BannerFrame.h"
#include "engine/text/numbers.h"
#include "engine/ui/Label.h"

COMPONENT(StartTurnEffect, frame, labelRoundNum)

void StartTurnEffect::onCreated() {
  OnePerScene::onCreated();
  frame->Reset();
}

void StartTurnEffect::ShowEffect(int32_t turnNum, OnEffectFinished callback) {
  // Turn 7 reads "07".
  instance->labelRoundNum->text = engine::toText(turnNum, "00");
  instance->frame->Reset();
  instance->show.begin(std::move(callback));
  instance->frame->open();
  instance->frame->run(instance->Play());
}

void StartTurnEffect::HideEffect() {
  if (instance) instance->frame->Reset();
}

Task StartTurnEffect::Play() {
  SoundManager::PlaySE(SoundDefine::SE_START_TURN, false);
  co_await engine::seconds(1.45f);
  frame->close();
  co_await engine::seconds(frame->closingTime());
  // A callback that shows the next turn at once keeps its freshly opened frame.
  if (show.end()) frame->Reset();
}
