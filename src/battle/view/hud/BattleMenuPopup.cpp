#include "battle/view/hud/BattleMenuPopup.h"

#include "assets/SoundDefine.h"
#include "battle/flow/BattleBase.h"
#include "battle/view/hud/BattleConditions.h"
#include "battle/view/hud/FadingPanel.h"
#include "battle/view/hud/controls.h"
#include "data/persist/LocalUserData.h"
#include "data/store/DataManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"

COMPONENT(BattleMenuPopup, buttonClose, buttonGiveUp, buttonExit, conditions, sliderMusic, sliderSound,
          sliderVoice, labelMusic, labelSound, labelVoice, labelRound, fading)

void BattleMenuPopup::onCreated() {
  OnePerScene::onCreated();
  buttonClose->clicked.add(this, &BattleMenuPopup::Hide);
  buttonGiveUp->clicked.add(this, [] { BattleBase::instance->GiveUpBattle(); });
  buttonExit->clicked.add(this, [] {
    controls::playSound(SoundDefine::SE_BATTLE_TAB);
    BattleBase::instance->QuitBattle();
  });
  const auto follow = [this](engine::Slider& slider, Ref<engine::Label> label,
                             void (LocalUserData::*save)(float)) {
    slider.changed.add(this, [label, save](float value) {
      label->text = std::to_string(static_cast<int32_t>(value * 100)) + "%";
      const auto settings = DataManager::instance()->GetLocalUserData();
      ((*settings).*save)(value);
    });
  };
  follow(*sliderMusic, labelMusic, &LocalUserData::SetBGMVolume);
  follow(*sliderSound, labelSound, &LocalUserData::SetSEVolume);
  follow(*sliderVoice, labelVoice, &LocalUserData::SetCVVolume);
}

void BattleMenuPopup::Show(bool isReplay) {
  fading->open();
  if (!std::exchange(isInited, true)) conditions->Init();
  const LocalUserData settings = *DataManager::instance()->GetLocalUserData();
  sliderMusic->value = settings.bgmVolume;
  sliderSound->value = settings.seVolume;
  sliderVoice->value = settings.cvVolume;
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
