/*
 * Joins an owned thing with its master row in two steps: the uid finds the item in the player's
 * list, and the id it carries finds the row in the table. The three functions differ only in the
 * lists they read.
 */
#include "rules/robots/ownedItems.h"

#include "data/store/DataManager.h"
#include "wire/master/parts.h"
#include "wire/master/pilots.h"
#include "wire/player/inventory.h"

OwnedPart ownedPart(int64_t uid) {
  const auto store = DataManager::instance();
  const auto item = store->GetRobotPartInsList().first(&RobotPartsInstance::UID, uid);
  const auto row =
      item ? store->GetRobotPartDataList().first(&RobotPartsDSData::ID, item->robotPartsID) : nullptr;
  // Testing the row is enough, as it is looked up only for an item that was found. An item without
  // a row is dropped, so the pair is never half filled.
  return row ? OwnedPart{item, row} : OwnedPart{};
}

OwnedWeapon ownedWeapon(int64_t uid) {
  const auto store = DataManager::instance();
  const auto item = store->GetWeaponInsList().first(&WeaponInstance::UID, uid);
  const auto row = item ? store->GetWeaponDataList().first(&WeaponDSData::ID, item->weaponID) : nullptr;
  return row ? OwnedWeapon{item, row} : OwnedWeapon{};
}

OwnedPilot ownedPilot(int64_t uid) {
  const auto store = DataManager::instance();
  const auto item = store->GetPilotInsList().first(&PilotInstance::UID, uid);
  const auto row = item ? store->GetPilotDataList().first(&PilotDSData::ID, item->pilotID) : nullptr;
  return row ? OwnedPilot{item, row} : OwnedPilot{};
}
