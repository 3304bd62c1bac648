#include "robots/workshop/sheets.h"

#include "data/store/DataManager.h"
#include "robots/garage/AssemblyDetail.h"
#include "robots/garage/AssemblyWeaponDetail.h"
#include "rules/Equipment.h"
#include "wire/master/parts.h"

bool showSheets(const Equipment& item, const Sheets& sheets, int32_t level) {
  const auto store = DataManager::instance();
  sheets.part->init();
  sheets.weapon->init();
  if (!item.isPart)
    if (const auto row = store->GetWeaponDataList().first(&WeaponDSData::ID, item.ID))
      sheets.weapon->setWeaponDetail(*row, level);
  const auto part = store->GetRobotPartDataList().first(&RobotPartsDSData::ID,
                                                        item.isPart ? item.ID : item.AdditionalPartID);
  if (part) sheets.part->setPartsDetail(*part, level);
  return part != nullptr;
}
