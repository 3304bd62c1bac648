/*
 * Leads from an owned thing to the master row that describes it, and from a robot to its mounted
 * parts. The lookups all go through find, which asks the table itself unless a FastLookUps is
 * alive; then it builds a hash index on first use and reads from that. The flag and the indices
 * are shared by the whole file and have no lock, so lookups belong on one thread.
 */
#include "ui/lists/itemValues.h"

#include "data/store/DataManager.h"

#include <unordered_map>

namespace CommonSorting {
namespace {

template <class Row>
using Index = std::unordered_map<int64_t, Ptr<Row>>;

// There is one index for each Row type, whatever table or field was asked for. A type must
// therefore be looked up in one table and by one field only.
template <class Row>
std::optional<Index<Row>> index;  // while a FastLookUps lives, once somebody has asked
bool usesIndex = false;

template <class Row, class Id>
Ptr<Row> find(const Rows<Row>& table, Id Row::*field, std::type_identity_t<Id> id) {
  if (!usesIndex) return table.first(field, id);
  // The index is filled once and not refreshed, so a row added to the table later is not found
  // until the outermost FastLookUps has gone.
  if (!index<Row>) {
    index<Row>.emplace();
    for (const Ptr<Row>& row : table) index<Row>->emplace((*row).*field, row);  // the first one counts
  }
  const auto found = index<Row>->find(id);
  return found == index<Row>->end() ? nullptr : found->second;
}

template <class... Row>
void dropIndices() {
  (index<Row>.reset(), ...);
}

}  // namespace

// The exchange returns the old flag: the first object reads false and is the outermost, a nested
// one reads true and leaves the indices alone when it ends.
FastLookUps::FastLookUps() : isOutermost(!std::exchange(usesIndex, true)) {}
FastLookUps::~FastLookUps() {
  if (!isOutermost) return;
  usesIndex = false;
  // Each Row type that find is used with has to be named here. One left out would carry its old
  // rows into the next FastLookUps.
  dropIndices<PilotDSData, RobotPartsDSData, WeaponDSData, ItemDSData, RobotPartsInstance>();
}

Ptr<PilotDSData> getCsvData(const PilotInstance* pi) {
  return pi ? find(DataManager::instance()->GetPilotDataList(), &PilotDSData::ID, pi->pilotID) : nullptr;
}
Ptr<RobotPartsDSData> getCsvData(const RobotPartsInstance* pi) {
  return pi ? find(DataManager::instance()->GetRobotPartDataList(), &RobotPartsDSData::ID, pi->robotPartsID)
            : nullptr;
}
Ptr<WeaponDSData> getCsvData(const WeaponInstance* pi) {
  return pi ? find(DataManager::instance()->GetWeaponDataList(), &WeaponDSData::ID, pi->weaponID) : nullptr;
}
Ptr<ItemDSData> getCsvData(const ItemInstance* pi) {
  return pi ? find(DataManager::instance()->GetItemDataList(), &ItemDSData::ID, pi->ItemID) : nullptr;
}

Ptr<RobotPartsInstance> getPartsDS(const RobotInstance& pi, Common::RobotPart m_part) {
  const int64_t uids[] = {pi.robotPartsBodyUID, pi.robotPartsLowerBodyUID, pi.robotPartsHandUID,
                          pi.robotPartsBackpackUID};
  const auto slot = static_cast<int32_t>(m_part);
  // Slots count from 1 and the array from 0: slot 3 reads uids[2], the hand. Other values end
  // here, before the array is touched.
  if (slot < 1 || slot > 4) return nullptr;
  return find(DataManager::instance()->GetRobotPartInsList(), &RobotPartsInstance::UID, uids[slot - 1]);
}

std::vector<MountedPart> partsOf(const RobotInstance& robot) {
  std::vector<MountedPart> parts;
  for (int32_t slot = 1; slot <= 4; ++slot) {
    const auto part = getPartsDS(robot, static_cast<Common::RobotPart>(slot));
    // An empty slot gives a null part, for which getCsvData returns null, so it is skipped like a
    // part without a row.
    if (const auto row = getCsvData(part.get())) parts.push_back({part, row});
  }
  return parts;
}

Item masterRow(const Item& item) {
  if (const auto* pilot = as<PilotInstance>(item)) return getCsvData(pilot);
  if (const auto* part = as<RobotPartsInstance>(item)) return getCsvData(part);
  if (const auto* weapon = as<WeaponInstance>(item)) return getCsvData(weapon);
  if (const auto* owned = as<ItemInstance>(item)) return getCsvData(owned);
  return nullptr;
}

}  // namespace CommonSorting
