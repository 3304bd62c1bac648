// The units that act next, from left to right. A tap on one looks at it. In battles against the clock it also
// counts down the time for the player's decision.
#pragma once

#include "core/async/OnePerScene.h"

#include <vector>

class ActionOrderIcon;
class SlideSet;

namespace engine {
class Label;
}

class ActionOrderPanel : public OnePerScene<ActionOrderPanel> {
 public:
  static constexpr int32_t MAX_ICON_NUM = 6;
  static constexpr float ICON_INTERVAL = 94.8f;

  Ref<Object> setContent, iconRoot, setCountDown;
  Ref<engine::Label> labelCountDown;

  void onCreated() override;
  void onFixedStep() override;

 private:
  void UpdateIcons();
  void OnIconClick(const ActionOrderIcon& icon);
  void startCountDown();
  void showTime(float left);

  std::vector<Ref<ActionOrderIcon>> icons;
  Ref<SlideSet> tweener;
};
