// A page of a unit's details with its weapons, or with its additional parts.
#pragma once

#include "core/prelude.h"

#include <vector>

class OneDetailWeapon;
class Unit;

class SetDetailWeapon : public Component {
 public:
  std::vector<Ref<OneDetailWeapon>> weaponDetails;
  Maybe<Object> nothing;  // tells that there is none

  void Setup(Unit& u, bool addparts, bool weaponHide);  // `weaponHide`: the values stay secret

  void onCreated() override { object().setActive(false); }
};
