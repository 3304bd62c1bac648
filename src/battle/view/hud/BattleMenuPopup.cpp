/*
 * Runs the battle's menu and has BattleBase hold the battle meanwhile. Show starts the fade and
 * calls Pause, Hide reverses the fade and calls UnPause, so the two must be called in pairs. The
 * two ways out go straight to BattleBase and do not pass through Hide.
 */
#include "battle/view/hud/BattleMenuPopup.h"

#include "assets/SoundDefine.h"
#include "battle/flow/BattleBase.h"
#include "battle/view/hud/BattleConditions.h"
#include "battle/view/hud/FadingPanel.h"
#include "battle/view/hud/controls.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

COMPONENT(BattleMenuPopup, buttonClose, buttonGiveUp, buttonExit, conditions, sliderMusic, sliderSound,
          sliderVoice, labelMusic, labelSound, labelVoice, labelRound, fading)

void BattleMenuPopup::onCreated() {
  instance = this;
  buttonClose->clicked.add(this, &BattleMenuPopup::Hide);
  buttonGiveUp->clicked.add(this, [] { BattleBase::instance->GiveUpBattle(); });
  buttonExit->clicked.add(this, [] {
    controls::playSound(SoundDefine::SE_BATTLE_TAB);
    BattleBase::instance->QuitBattle();
  });
}

void BattleMenuPopup::Show(bool isReplay) {
  fading->open();
  // The conditions are filled at the first opening only; exchange reads the old flag and sets it
  // in one go.
  if (!std::exchange(isInited, true)) conditions->Init();
  // At most one way out is offered: exit in a replay, give-up elsewhere, and neither before the
  // tutorial is over.
  const bool mayLeave = controls::isTutorialOver();
  buttonExit->object().setActive(mayLeave && isReplay);
  buttonGiveUp->object().setActive(mayLeave && !isReplay);
  labelRound->text = std::to_string(BattleBase::instance->turnNum);
  BattleBase::instance->Pause();
}

void BattleMenuPopup::Hide() {
  controls::playSound(SoundDefine::SE_HIDE_INTERFACE);
  fading->close();
  BattleBase::instance->UnPause();
}
