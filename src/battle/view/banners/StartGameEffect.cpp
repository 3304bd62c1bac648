/*
 * Plays the banner that opens a battle: two lines of text, a sprite that fades in, and a sound.
 * ShowEffect resets, registers the callback and calls Play, which starts the parts side by side in
 * the frame; DelayHide alone decides when the banner closes and the callback runs.
 */
#include "battle/view/banners/StartGameEffect.h"

#include "assets/SoundDefine.h"
#include "assets/SoundManager.h"
#include "battle/view/banners/BannerFrame.h"
#include "core/Common.h"
#include "engine/text/text.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/widgetTweens.h"

COMPONENT(StartGameEffect, frame, labelHeader, labelFooter, spriteEngage, engageTweener, strHeader, strFooter)

void StartGameEffect::onCreated() {
  OnePerScene::onCreated();
  Reset();
}

void StartGameEffect::Reset() {
  spriteEngage->setAlpha(0);
  labelHeader->text = labelFooter->text = "";
  frame->Reset();
}

void StartGameEffect::ShowEffect(OnEffectFinished callback) {
  instance->Reset();
  instance->show.begin(std::move(callback));
  instance->Play();
}

void StartGameEffect::HideEffect() {
  if (instance) instance->Reset();
}

void StartGameEffect::Play() {
  // This overwrites the members themselves, so the blank texts stay for later shows too.
  if (engine::toLower(Common::location) == "cn") strHeader = strFooter = " ";
  SoundManager::PlaySE(SoundDefine::SE_START_BATTLE, false);
  frame->open();
  frame->run(BannerFrame::ShowString(labelHeader, strHeader, 0.3f));
  frame->run(BannerFrame::ShowString(labelFooter, strFooter, 0.6f));
  BannerFrame::play(*engageTweener, 0.0f, 1.0f, 0.15f, 0.9f);
  frame->run(DelayHide());
}

Task StartGameEffect::DelayHide() {
  co_await engine::seconds(1.55f);
  frame->close();
  co_await engine::seconds(frame->closingTime());
  // The callback runs first here. If it has begun a new show, Reset is left out, as it would clear
  // that one.
  if (show.end()) Reset();
}
