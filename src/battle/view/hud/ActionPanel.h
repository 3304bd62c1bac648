// The commands of the player's active unit: its weapons, cancel and confirm.
//
// When the player lets the unit go to look at another one, a button that leads back takes their place.
#pragma once

#include "core/async/OnePerScene.h"

#include <vector>

class SlideSet;
class Unit;
class WeaponButton;
class WeaponDetailPanel;

namespace engine {
class Button;
class Sprite;
}  // namespace engine

class ActionPanel : public OnePerScene<ActionPanel> {
 public:
  static constexpr size_t MAX_WEAPON_COUNT = 3;
  static constexpr engine::Vec3 offset{-10, 265, 0};  // of a weapon's values from its button
  static constexpr engine::Vec3 FRAMEWORK_START_POS{223, 3, 0};
  static constexpr float FRAMEWORK_OFFSET_X = -106;        // for each button in use
  static constexpr engine::Vec3 ARROW_OFFSET{30, 155, 0};  // from the selected button

  Ref<Object> setUnitActive, setUnitRelease;
  Ref<engine::Button> buttonCancel, buttonConfirm, buttonBack;
  Ref<engine::Sprite> spriteBtnFramework;  // behind the weapons
  Ref<Object> selectArrow;
  std::vector<Ref<WeaponButton>> buttonWeapons;
  Ref<WeaponDetailPanel> weaponDetailPanel;

  void Show(Unit& unit);  // links it
  void Show();
  void Hide();
  void HideAndDisableWeaponSelection();  // of the unit; who looks around can still go back
  void ReleaseLinkedUnit();              // which drops what it was about to do
  void ActionConfirmed();
  void OnUnitMoving();
  void OnUnitMoved();
  void WeaponSelect(int32_t index);
  void ShowBack(bool isShow);

  void onCreated() override;

 private:
  void OnCancelClick();
  void OnConfirmClick();
  void OnBackClick();
  void OnAutoSwitch(bool isOn);
  void OnWeaponButtonEvent(int32_t index, int32_t weaponIdx, int32_t eventCode);
  void hideWeaponDetail(int32_t weaponIdx);
  void UpdateWeaponButtons();
  void setButtonAsWeapon(WeaponButton& button, size_t widx);
  void UpdateSelectArrow(int32_t index);
  void setTouchable(bool isTouchable);

  Ref<SlideSet> set1Tweener, set2Tweener;
  Ref<Unit> linkedUnit;
  bool isBackShow = false;
};
