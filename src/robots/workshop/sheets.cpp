/*
 * Fills the two sheets from the master rows of a part or weapon, at the given level and, if asked,
 * coloured against an earlier one.
 */
#include "robots/workshop/sheets.h"

#include "data/store/DataManager.h"
#include "robots/garage/AssemblyDetail.h"
#include "robots/garage/AssemblyWeaponDetail.h"
#include "rules/Equipment.h"
#include "wire/master/parts.h"
#include "wire/player/inventory.h"

bool showSheets(const Equipment& item, const Sheets& sheets, int32_t level, std::optional<int32_t> before) {
  const auto store = DataManager::instance();
  sheets.part->init();
  sheets.weapon->init();
  if (!item.isPart)
    if (const auto row = store->GetWeaponDataList().first(&WeaponDSData::ID, item.ID)) {
      sheets.weapon->setWeaponDetail(*row, level);
      // The same row stands on both sides, so only the level can make a difference.
      if (before) sheets.weapon->setTextColor({.LV = level}, *row, {.LV = *before}, *row);
    }
  // For a weapon this looks up the part that it brings. If there is none, the part's sheet stays
  // unfilled and the result is false.
  const auto part = store->GetRobotPartDataList().first(&RobotPartsDSData::ID,
                                                        item.isPart ? item.ID : item.AdditionalPartID);
  if (part) {
    sheets.part->setPartsDetail(*part, level);
    if (before) sheets.part->setTextColor({.LV = level}, *part, {.LV = *before}, *part);
  }
  return part != nullptr;
}
