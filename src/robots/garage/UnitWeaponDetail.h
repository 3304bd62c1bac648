// Tells of a weapon: its values at its level, and its skills. It fades in and out over the screen that shows
// it.
#pragma once

#include "engine/tween/Tweener.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/panels/BaseCreatable.h"

class SkillIcon;
struct WeaponInstance;

class UnitWeaponDetail : public BaseCreatable<UnitWeaponDetail> {
 public:
  static constexpr auto prefabPath = "prefabs/Assembly/Weapon Detail Panel";

  Ref<engine::Label> labelIndex, labelName, labelPower, labelHit, labelRange, labelAmmo, labelCounter,
      labelWeaponType, labelDamageType;
  Maybe<engine::Sprite> spriteDamageType, spriteWeaponType;
  std::vector<Ref<SkillIcon>> skillIcons;
  Ref<engine::Tweener> tweener;

  void Show(int64_t idx, int32_t pos);                         // the player's weapon, in that slot of a robot
  void Show(const Ptr<WeaponInstance>& WI, engine::Vec3 pos);  // above that place, in its parent's space
  void Hide();

  void onFirstActive() override;

 private:
  void stayOnScreen();
  void InitVal(const WeaponInstance& WI);
};
