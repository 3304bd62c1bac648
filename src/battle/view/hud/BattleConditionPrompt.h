// Tells how the battle is won and lost, and what earns a bonus, before the first unit acts.
#pragma once

#include "ui/panels/BaseUIPanel.h"

class BattleConditions;

namespace engine {
class Button;
class Label;
}  // namespace engine

class BattleConditionPrompt : public BaseUIPanel<BattleConditionPrompt> {
 public:
  static constexpr auto prefabPath = "prefabs/UI/Battle Condition Prompt";
  static constexpr float SHOW_DURATION = 3;  // game time

  // Under the battle's panels; calls back when it closes.
  static void Open(std::function<void()> returnAction);

  Ref<BattleConditions> conditions;
  Ref<engine::Label> labelHeader;
  Ref<engine::Button> FullScreenSkip;

  void OninitDo() override;
  void onStep() override;

 private:
  bool startTweenFinished = false;
};
