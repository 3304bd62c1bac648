/*
 * Shows the win or the lose half of one banner and waits for the player's tap. ShowEffect resets
 * the banner, stores the callback and plays the parts in turn: header, footer, picture, and at
 * last the button. OnQuitClick then ends the show and hides the banner, while HideEffect hides it
 * without ending the show.
 */
#include "battle/view/banners/EndGameEffect.h"

#include "assets/SoundDefine.h"
#include "assets/SoundManager.h"
#include "battle/view/banners/BannerFrame.h"
#include "core/Common.h"
#include "engine/text/text.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/widgetTweens.h"

COMPONENT(EndGameEffect, frame, setWinGO, setLoseGO, labelWinHeader, labelWinFooter, labelLoseHeader,
          labelLoseFooter, spriteWinComplete, spriteLoseComplete, winSpriteTweener, loseSpriteTweener,
          buttonQuit, strWinHeader, strWinFooter, strLoseHeader, strLoseFooter)

void EndGameEffect::onCreated() {
  OnePerScene::onCreated();
  buttonQuit->clicked.add(this, &EndGameEffect::OnQuitClick);
  Reset();
}

void EndGameEffect::Reset() {
  // Off until DelayFinish, so that a tap can't end the banner while it is still building up.
  buttonQuit->setEnabled(false);
  setWinGO->setActive(false);
  setLoseGO->setActive(false);
  spriteWinComplete->setAlpha(0);
  spriteLoseComplete->setAlpha(0);
  for (const auto& label : {labelWinHeader, labelWinFooter, labelLoseHeader, labelLoseFooter})
    label->text = "";
  frame->Reset();
}

void EndGameEffect::ShowEffect(bool isWin, OnEffectFinished callback) {
  instance->Reset();
  instance->show.begin(std::move(callback));
  instance->Play(isWin);
}

void EndGameEffect::HideEffect() {
  if (instance) instance->Reset();
}

void EndGameEffect::Play(bool isWin) {
  // Overwrites the members themselves, so the blanks stay for later shows of this instance.
  if (engine::toLower(Common::location) == "cn")
    strWinHeader = strWinFooter = strLoseHeader = strLoseFooter = " ";
  // Opened first because this activates the frame, on which the tasks below run. Running there
  // also means that frame->Reset() stops them, and a former show's DelayFinish can't enable the
  // button.
  frame->open();
  (isWin ? setWinGO : setLoseGO)->setActive(true);
  for (const auto& bar : {frame->spriteTopBar, frame->spriteBottomBar})
    bar->sprite = isWin ? "cutin_01" : "cutin_01_red";
  frame->run(BannerFrame::ShowString(isWin ? labelWinHeader : labelLoseHeader,
                                     isWin ? strWinHeader : strLoseHeader, 0.3f));
  frame->run(BannerFrame::ShowString(isWin ? labelWinFooter : labelLoseFooter,
                                     isWin ? strWinFooter : strLoseFooter, 0.6f));
  // The parts follow each other: the header is written from 0.3 to 0.6 s, the footer from 0.6 to
  // 0.9 s, and the picture fades in from 0.9 to 1.05 s.
  BannerFrame::play(isWin ? *winSpriteTweener : *loseSpriteTweener, 0.0f, 1.0f, 0.15f, 0.9f);
  SoundManager::PlaySE(isWin ? SoundDefine::SE_BATTLE_WIN : SoundDefine::SE_BATTLE_LOSE, false);
  frame->run(DelayFinish());
}

Task EndGameEffect::DelayFinish() {
  // Half a second after the picture is fully visible at 1.05 s.
  co_await engine::seconds(1.55f);
  buttonQuit->setEnabled(true);
}

void EndGameEffect::OnQuitClick() {
  if (show.end()) Reset();
}
