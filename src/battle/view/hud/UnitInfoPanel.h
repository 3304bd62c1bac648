// The card of the unit that is looked at.
#pragma once

#include "core/async/OnePerScene.h"

class Unit;

namespace engine {
class Button;
class Label;
class ProgressBar;
class Sprite;
class TweenPosition;
}  // namespace engine

class UnitInfoPanel : public OnePerScene<UnitInfoPanel> {
 public:
  // Local positions of the card on show and out of sight. Both share one y, so the slide is purely
  // sideways.
  static constexpr float SHOWN_X = 0, HIDDEN_X = -1000, POS_Y = -5;

  Ref<Object> setContentGO;
  Ref<engine::Sprite> spriteBG, spriteIcon, spriteOwner;
  Ref<engine::Button> buttonInfo;
  Ref<engine::Label> labelName, labelLevel, labelCurHP, labelMaxHP;
  Ref<engine::ProgressBar> sliderHP;

  void SetupInfo(Ref<Unit> unit);  // null hides it
  void Show();
  void Hide();

  void onCreated() override;

 private:
  void slideTo(float x);
  void UpdateHPBar();
  void UpdateIcon();
  void OnInfoClick();

  // Empty until the first SetupInfo with a unit.
  Ref<Unit> linkedUnit;
  Ref<engine::TweenPosition> tweener;
  // Where the card stands or is heading, not whether the slide is over.
  bool isShow = false;
};
