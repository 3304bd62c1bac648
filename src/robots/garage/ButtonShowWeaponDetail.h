// A weapon in one of a robot's slots. While it is held down, the WeaponTips of its page tell
// of it.
#pragma once

#include "engine/input/TouchReceiver.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/panels/BaseCreatable.h"

struct WeaponInstance;

class ButtonShowWeaponDetail : public BaseCreatable<ButtonShowWeaponDetail>, public engine::TouchReceiver {
 public:
  static constexpr auto prefabPath = "prefabs/Assembly/ButtonShowWeaponDetail";

  Ref<engine::Label> Weapon1Title, Weapon1Label;
  Ref<engine::Sprite> Weapon1Icon, lvIcon;
  int64_t weaponID = 0;  // the player's own
  int32_t pos = 0;       // its slot, from 0
  Ptr<WeaponInstance> WI;

  using Creatable::init;
  void init(int64_t m_weaponID, int32_t m_pos);
  void init(Ptr<WeaponInstance> m_WI);  // of another player's robot, too

  void onPress(bool isPressed) override;

 private:
  void RealInit();
};
