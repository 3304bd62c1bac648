// Tells of the weapon that a player holds down on a page. It stands on the page's object or above it.
#pragma once

#include "core/prelude.h"

class UnitWeaponDetail;
struct WeaponInstance;

class WeaponTips : public Component {
 public:
  Ref<Object> weaponDetailPar;  // holds the popup
  bool bySlot = false;          // at the height of a robot's slot, instead of above the weapon's icon

  void show(const Ptr<WeaponInstance>& weapon, int32_t pos, engine::Vec3 icon);  // in the space of the world
  void show(int64_t uid, int32_t pos);                                           // by its slot
  void hide();

 private:
  UnitWeaponDetail& popup();

  Ref<UnitWeaponDetail> popup_;
};
