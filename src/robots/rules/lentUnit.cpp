/*
 * Rates a lent robot by looking up the master row of each part and weapon. The parts' power is
 * summed, while the weapons count only by their mean, to which the pilot is added.
 */
#include "robots/rules/lentUnit.h"

#include "data/store/DataManager.h"
#include "rules/formulas.h"
#include "wire/master/parts.h"
#include "wire/player/friends.h"
#include "wire/player/inventory.h"

LentUnit measure(const HelperRobot& lent) {
  LentUnit unit{.power = Common::GetPilotCP(lent.pilot.get()) + meanWeaponPower(lent.weaponParts)};
  bool isFirst = true;
  for (const auto& part : lent.robotParts) {
    const auto row = part ? DataManager::instance()->GetRobotPartDataList().first(&RobotPartsDSData::ID,
                                                                                  part->robotPartsID)
                          : nullptr;
    // An empty slot or unknown part adds nothing and does not count as the first.
    if (!row) continue;
    unit.power += Common::GetPartsCP(part.get(), row.get());
    unit.load += row->WeaponLoad;
    unit.lastLandform = row->Landform;
    // Landforms 2, 2, 3 fold to 1, while lastLandform ends as 3.
    if (std::exchange(isFirst, false))
      unit.foldedLandform = row->Landform;
    else if (unit.foldedLandform != row->Landform)
      unit.foldedLandform = 1;
  }
  return unit;
}

int32_t meanWeaponPower(const List<WeaponInstance>& weapons) {
  int32_t sum = 0, count = 0;
  for (size_t i = 0; i < std::min<size_t>(weapons.size(), Common::MAX_EQUIRE_WEAPON_NUM); ++i) {
    const auto row = weapons[i] ? DataManager::instance()->GetWeaponDataList().first(&WeaponDSData::ID,
                                                                                     weapons[i]->weaponID)
                                : nullptr;
    if (!row) continue;
    sum += Common::GetWeaponCP(weapons[i].get(), row.get());
    ++count;
  }
  // Weapons without a row are left out of the divisor too. Whole division: 100 and 51 give 75.
  return count == 0 ? 0 : sum / count;
}
