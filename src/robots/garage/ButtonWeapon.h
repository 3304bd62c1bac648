// A plain row for one of the player's weapons; a tap chooses it in the garage's list of weapons.
#pragma once

#include "robots/garage/PlainItem.h"
#include "ui/panels/BaseCreatable.h"

class ButtonWeapon : public BaseCreatable<ButtonWeapon>, public PlainItem {
 public:
  static constexpr auto prefabPath = "prefabs/Assembly/Button Weapon";

  int64_t weaponID = 0;
  Ref<engine::Sprite> LevelSprite, groupSprite;

  static Ref<ButtonWeapon> Create(Object& parent, int64_t uid, int32_t robot);  // its number, or `unused`
  void onFirstActive() override;
};
