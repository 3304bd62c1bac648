// The banner that stays up while the player's units act by themselves. Both of its buttons end that.
#pragma once

#include "core/async/OnePerScene.h"

class SlideSet;

namespace engine {
class Button;
}

class BattleAutoPanel : public OnePerScene<BattleAutoPanel> {
 public:
  Ref<engine::Button> buttonCancel, buttonStop;
  Ref<Object> setRightGO, setCenterGO;  // come from the right and from below
  Ref<Object> DisplayGO, BTNGO;

  void Show();
  void Hide();

  void onCreated() override;

 private:
  void OnCancelClick();
  void OnTweenFinished(bool isIn);

  Ref<SlideSet> set1Tweener, set2Tweener;
};
