// The battle's menu: the round, how the battle is won, how loud it is, and the way out. The battle stands
// still meanwhile, unless it is played against the clock.
#pragma once

#include "core/async/OnePerScene.h"

class BattleConditions;
class FadingPanel;

namespace engine {
class Button;
class Label;
class Slider;
}  // namespace engine

class BattleMenuPopup : public OnePerScene<BattleMenuPopup> {
 public:
  Ref<engine::Button> buttonClose, buttonGiveUp;
  Ref<engine::Button> buttonExit;  // of replays, which cannot be given up
  Ref<BattleConditions> conditions;
  Ref<engine::Slider> sliderMusic, sliderSound, sliderVoice;
  Ref<engine::Label> labelMusic, labelSound, labelVoice, labelRound;
  Ref<FadingPanel> fading;

  void Show(bool isReplay);
  void Hide();

  void onCreated() override;

 private:
  bool isInited = false;
};
