/*
 * Brings parts and weapons, as master rows or as the player's own items, into the one form of
 * Equipment. equipmentRow() finds the master row and copies from it; the overloads for an instance
 * start there and lay the item's own state over it; the one by uid finds the instance first. A
 * miss at any step gives an empty optional, never a half-filled result.
 */
#include "rules/Equipment.h"

#include "core/enumerations.h"
#include "data/store/DataManager.h"
#include "wire/master/parts.h"
#include "wire/player/inventory.h"

namespace {

constexpr int32_t weaponCores = 2;  // WeaponDSData::List

// The row's type picks the constructor. Those are explicit, so the optional is built by name.
template <class Row>
std::optional<Equipment> described(const Ptr<Row>& row) {
  return row ? std::optional<Equipment>(*row) : std::nullopt;
}

// The lock is passed in because the two kinds of instance name and store it in different fields.
template <class Item>
std::optional<Equipment> owned(std::optional<Equipment> known, const Item& item, bool isLocked) {
  if (!known) return {};
  known->UID = item.UID;
  known->LV = item.LV;
  known->isLocked = isLocked;
  return known;
}

}  // namespace

// isPart keeps its default of true, and AdditionalPartID stays 0, as only weapons bring a part.
Equipment::Equipment(const RobotPartsDSData& row)
    : isCore(row.Adom == static_cast<int32_t>(Common::RobotAdom::OverLimit)),
      ID(row.ID),
      Place(row.Place),
      Rare(row.Rare),
      Reform(row.Reform),
      UpLVCostID(row.UpLVCostID),
      SellItemCount(row.SellItemCount),
      rankUps{row.UpRankID, row.UpRankID2, row.UpRankID3},
      Name(row.Name),
      PINID(row.PINID) {}

// isPart must be set here, since the default describes a part. Place keeps its 0 and means nothing
// for a weapon.
Equipment::Equipment(const WeaponDSData& row)
    : isPart(false),
      isCore(row.List == weaponCores),
      ID(row.ID),
      Rare(row.Rare),
      Reform(row.Reform),
      UpLVCostID(row.UpLVCostID),
      SellItemCount(row.SellItemCount),
      AdditionalPartID(row.AdditionalPartID),
      rankUps{row.UpRankID, row.UpRankID2, row.UpRankID3},
      Name(row.Name),
      PINID(row.PINID) {}

std::optional<Equipment> equipmentRow(bool isPart, int32_t id) {
  const auto store = DataManager::instance();
  // Each kind has its own table, so an id says nothing without isPart.
  return isPart ? described(store->GetRobotPartDataList().first(&RobotPartsDSData::ID, id))
                : described(store->GetWeaponDataList().first(&WeaponDSData::ID, id));
}

std::optional<Equipment> equipment(const RobotPartsInstance& part) {
  return owned(equipmentRow(true, part.robotPartsID), part, part.lockCard == 1);
}

std::optional<Equipment> equipment(const WeaponInstance& weapon) {
  return owned(equipmentRow(false, weapon.weaponID), weapon, weapon.locking == 1);
}

std::optional<Equipment> equipment(bool isPart, int64_t uid) {
  const auto store = DataManager::instance();
  // Dereferencing the instance selects the overload for its type; an unknown uid ends here as an
  // empty result.
  const auto known = [](const auto& item) { return item ? equipment(*item) : std::nullopt; };
  return isPart ? known(store->GetRobotPartInsList().first(&RobotPartsInstance::UID, uid))
                : known(store->GetWeaponInsList().first(&WeaponInstance::UID, uid));
}
