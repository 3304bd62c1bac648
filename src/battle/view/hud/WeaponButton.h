// One button of the player's commands: a weapon, or all additional parts together. A tap chooses the weapon;
// held down, it shows the weapon's values.
#pragma once

#include "core/prelude.h"
#include "engine/input/TouchReceiver.h"

#include <functional>
#include <vector>

namespace engine {
class Button;
class Collider;
class Label;
class Sprite;
class Toggle;
}  // namespace engine

class WeaponButton : public Component, public engine::TouchReceiver {
 public:
  static constexpr int32_t EVENT_CLICKED = 0;
  static constexpr int32_t EVENT_SHOW_DETAIL = 1;
  static constexpr int32_t EVENT_HIDE_DETAIL = 2;
  static constexpr int32_t EVENT_ADPARTCLCKED = 3;
  using WeaponButtonDelegate = std::function<void(int32_t index, int32_t wapeonID, int32_t code)>;

  static constexpr engine::Vec3 SELECTED_POS{10, 15, 0};
  static constexpr float SELECTED_TWEEN_TIME = 0.1f;
  static constexpr float WAIT_TIME = 0.3f;  // until the values are shown

  Ref<Object> rootGO;     // the whole button; not seen without a weapon
  Ref<Object> setButton;  // what rises when it is selected
  Ref<Object> setNormal, setAddPart, setCD, setNoAmmo;
  Ref<engine::Label> labelCD, labelCount;  // `labelCount`: of the additional parts
  std::vector<Ref<engine::Sprite>> spriteAmmo;
  Ref<engine::Sprite> spriteWeaponType, spriteBG;
  Ref<engine::Button> button;
  Ref<engine::Toggle> toggle;

  void Init(int32_t weaponIndex, WeaponButtonDelegate callback);

  void UpdateButton(int32_t weaIndex, bool isShow, int32_t weaponType, int32_t damageType, bool isReady,
                    int32_t remainTime, int32_t cdTime, int32_t ammo, int32_t maxAmmo);
  void UpdateButton_addpart(int32_t weaIndex, bool isShow, int32_t count);

  void Selected() { SetSelected(true); }
  void Deselected() { SetSelected(false); }
  void SetSelected(bool s);
  bool IsValid() const;
  engine::Vec3 Position() const { return rootGO->localPosition(); }
  void SetEnable(bool b);  // whether it takes touches

  void onCreated() override;
  void onPress(bool isPress) override;
  void onStep() override;

 private:
  void UpdateAmmo(int32_t ammo, int32_t maxAmmo);
  void UpdateCDTime(int32_t remainTime, int32_t cdTime);
  void UpdateButtonBG(int32_t weaponType, int32_t damageType);
  void UpdateButtonStatus(bool isShow, bool isReady);
  void OnButtonClick();
  void OnToggleChange(bool isOn);
  void tell(int32_t code) const;

  int32_t index = 0, realWeaponIndex = 0;
  WeaponButtonDelegate buttonDelegate;
  float countDown = 0;
  bool noAmmo = false, isPressed = false, isAdPart = false;
  bool detailShown = false;  // once it was held, every release hides the values
};
