/*
 * Puts a unit's weapons, or its additional parts, into the prepared entries in order and hides the
 * entries left over.
 */
#include "battle/view/details/SetDetailWeapon.h"

#include "battle/units/Unit.h"
#include "battle/units/Weapon.h"
#include "battle/view/details/OneDetailWeapon.h"

COMPONENT(SetDetailWeapon, weaponDetails, nothing)

void SetDetailWeapon::Setup(Unit& u, bool addparts, bool weaponHide) {
  // Counts the filled entries, and so is also the first to hide.
  size_t row = 0;
  for (const auto& weapon : u.GetWeapons())
    if (weapon && weapon->isAdditionalPart == addparts && row < weaponDetails.size())
      weaponDetails[row++]->Setup(*weapon, weaponHide);
  if (nothing) nothing->setActive(row == 0);
  while (row < weaponDetails.size()) weaponDetails[row++]->object().setActive(false);
}
