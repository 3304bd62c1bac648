/*
 * Plays a timed banner with a header, a footer, a stamp and a sound, then waits for a tap that
 * runs the caller's callback. ShowEffect resets the panel, starts the pieces with their own delays
 * and lets enableQuit unlock the button last. OnQuitClick hands control back through onFinished.
 * The static methods work on the panel held in instance.
 */
#include "war/expeditions/ExpeditionEndEffect.h"

#include "assets/ButtonAddSound.h"
#include "assets/SoundDefine.h"
#include "assets/SoundManager.h"
#include "battle/view/banners/BannerFrame.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/widgetTweens.h"

COMPONENT(ExpeditionEndEffect, frame, setWinGO, labelWinHeader, labelWinFooter, spriteWinComplete,
          stampTweener, buttonQuit, strWinHeader, strWinFooter, strfinWinHeader, strfinWinFooter,
          strLoseHeader, strLoseFooter)

void ExpeditionEndEffect::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(buttonQuit)->clicked.add(this, &ExpeditionEndEffect::OnQuitClick);
}

void ExpeditionEndEffect::Reset() {
  buttonQuit->setEnabled(false);
  labelWinHeader->text = "";
  labelWinFooter->text = "";
  spriteWinComplete->setAlpha(0);
  frame->Reset();
}

void ExpeditionEndEffect::SetupEffect(OnEffectFinished callback) {
  Reset();
  onFinished = std::move(callback);
}

void ExpeditionEndEffect::ShowEffect(bool isWin, bool isStart, OnEffectFinished callback) {
  constexpr float headerDelay = 0.3f, footerDelay = 0.6f, stampDelay = 0.5f, stampTime = 0.15f;
  SetupEffect(std::move(callback));
  frame->open();
  setWinGO->setActive(isWin);
  for (const auto& bar : {frame->spriteTopBar, frame->spriteBottomBar})
    bar->sprite = isWin ? "cutin_01" : "cutin_01_red";
  spriteWinComplete->sprite = isStart ? "mission_started" : "mission_accomplished";
  BannerFrame::play(*stampTweener, 0.0f, 1.0f, stampTime, stampDelay);
  // A loss is tested before isStart, so it has the same texts and sound at the start and at the
  // end.
  frame->run(BannerFrame::ShowString(labelWinHeader,
                                     !isWin    ? strLoseHeader
                                     : isStart ? strWinHeader
                                               : strfinWinHeader,
                                     headerDelay));
  frame->run(BannerFrame::ShowString(labelWinFooter,
                                     !isWin    ? strLoseFooter
                                     : isStart ? strWinFooter
                                               : strfinWinFooter,
                                     footerDelay));
  frame->run(enableQuit());
  SoundManager::PlaySE(!isWin    ? SoundDefine::SE_BATTLE_LOSE
                       : isStart ? SoundDefine::SE_EXPEDITION_START
                                 : SoundDefine::SE_BATTLE_WIN,
                       false);
}

Task ExpeditionEndEffect::enableQuit() {
  // The footer starts at 0.6 seconds and the stamp is full at 0.65, so a tap on the button cannot
  // close the banner before both have begun.
  co_await engine::seconds(0.9f);
  buttonQuit->setEnabled(true);
}

void ExpeditionEndEffect::OnQuitClick() {
  const Ref<ExpeditionEndEffect> self = this;
  // The callback is taken out before it runs, so a second click cannot run it again. It may remove
  // this panel, hence the check of self and instance before Reset.
  if (const auto callback = std::exchange(onFinished, nullptr)) callback();
  if (self && instance == self) Reset();
}

LCB ExpeditionEndEffect::ShowEffectLCB(bool isWin, bool isStart) {
  const LCB quit = LCB::make();
  instance->ShowEffect(isWin, isStart, [quit] { quit->Trigger(); });
  return quit;
}

void ExpeditionEndEffect::HideEffect() {
  // This does not run the callback, so hiding the banner does not trigger the LCB of
  // ShowEffectLCB.
  if (instance) instance->Reset();
}
void ExpeditionEndEffect::GOnQuitClick() {
  if (instance) instance->OnQuitClick();
}

void ExpeditionEndEffect::RemovePanel() {
  // instance is emptied before the object goes, so what looks for the panel meanwhile finds none.
  if (const auto ended = std::exchange(instance, nullptr)) ended->object().destroy();
}
