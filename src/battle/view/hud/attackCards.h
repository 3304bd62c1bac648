// The cards of the units in an attack that waits for its confirmation: one for each side of an attack at one
// unit, or one for who attacks an area or heals.
#pragma once

#include "core/prelude.h"

#include <string>

class FadingPanel;
class Status;
class Unit;
class Weapon;

namespace engine {
class Button;
class Label;
class ProgressBar;
class Sprite;
}  // namespace engine

// What all three have.
class UnitCard : public Component {
 public:
  Ref<engine::Sprite> spriteIcon;
  Ref<engine::Label> labelChar, labelCurHP, labelMaxHP;
  Ref<engine::ProgressBar> sliderHPBar;

 protected:
  void showUnit(Unit& u);
  Ref<Unit> linkedUnit;
};

class WeaponCard : public UnitCard {
 public:
  Ref<engine::Sprite> spriteWeapon;
  Ref<engine::Label> labelWeaponName, labelAtkNum, labelPow;

 protected:
  // A weapon of −1 means that the unit does not strike.
  Ref<Weapon> showWeapon(int32_t wIdx, int32_t atkNum, int32_t pow);
};

class AttackInfoPanel : public WeaponCard {
 public:
  struct Values {
    int32_t weapon = -1;
    int32_t hit = 0, times = 0, damage = 0, critical = 0;
    int32_t received = 0;  // in all, from the other side
  };

  Ref<engine::Sprite> spriteOwner;
  Ref<engine::Label> labelHit, labelCri;
  Ref<engine::ProgressBar> sliderDamageBar;  // the HP now, behind those that would be left
  Ref<engine::Button> buttonStatus;

  void Setup(Unit& u, const Values& values, List<Status> statuses);
  void Show(bool isShow);  // whether the card takes taps

  void onCreated() override;

 private:
  List<Status> statusList;
};

class AreaAttackInfoPanel : public WeaponCard {
 public:
  void Setup(Unit& u, int32_t wIdx, int32_t atkNum, int32_t pow);
};

class HealInfoPanel : public UnitCard {
 public:
  Ref<engine::Label> labelHealNum;

  void Setup(Unit& u, int32_t healNum);
};
