// One weapon or additional part, on its page of a unit's details.
#pragma once

#include "core/prelude.h"

#include <vector>

class SkillIcon;
class Weapon;

namespace engine {
class Label;
class Sprite;
}  // namespace engine

class OneDetailWeapon : public Component {
 public:
  Ref<Object> setNormal, setPart;  // of a weapon, and of an additional part
  Ref<engine::Sprite> spriteIcon;
  Ref<engine::Label> labelName;
  Ref<engine::Label> labelPower, labelAttackTime, labelEnegry, labelCategory, labelDamageType, labelHit,
      labelCounterAttack, labelCoolDown, labelRange, labelAmmo;
  Ref<engine::Label> labelHP, labelMove, labelHEDef, labelCSDef, labelAPDef, labelManeuvering, labelOperation;
  Maybe<engine::Label> labelLoad;
  std::vector<Ref<SkillIcon>> skillIcons;

  void Setup(const Weapon& w, bool weaponHide);

 private:
  void showPart(const Weapon& w, bool weaponHide) const;
  void showWeapon(const Weapon& w, bool weaponHide) const;
};
