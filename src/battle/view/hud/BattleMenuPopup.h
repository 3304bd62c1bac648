// The battle's menu: the round, how the battle is won, how loud it is, and the way out. The battle stands
// still meanwhile, unless it is played against the clock.
#pragma once

#include "ui/widgets/VolumeSettings.h"

class BattleConditions;
class FadingPanel;

namespace engine {
class Button;
}

class BattleMenuPopup : public VolumeSettings {
 public:
  static inline Ref<BattleMenuPopup> instance;

  Ref<engine::Button> buttonClose, buttonGiveUp;
  Ref<engine::Button> buttonExit;  // of replays, which cannot be given up
  Ref<BattleConditions> conditions;
  Ref<engine::Label> labelRound;
  Ref<FadingPanel> fading;

  void Show(bool isReplay);
  void Hide();

  void onCreated() override;

 private:
  bool isInited = false;
};
