// The lands of the nation war, and which of them are fought over.
#include "data/store/DataManager.h"
#include "rules/war/NationWarCommon.h"
#include "wire/battle/strongholdResults.h"
#include "wire/battle/war.h"
#include "wire/master/war.h"

#include <algorithm>

namespace {

Ptr<WarLocalDS> zoneOf(int32_t id) {
  return DataManager::instance()->GetWarLocalDSDSList().first(&WarLocalDS::ID, id);
}

// Null when no zone of this type is fought over, which the ID functions turn into 0.
Ptr<WarLocalDS> battlingZone(NationWarCommon::WarType type) {
  for (const auto& zone : NationWarCommon::getNowBattlingArea())
    if (zone->WarType == static_cast<int32_t>(type)) return zone;
  return nullptr;
}

bool holds(const std::vector<int32_t>& lands, int32_t zone) {
  return std::ranges::find(lands, zone) != lands.end();
}

}  // namespace

List<WarLocalDS> NationWarCommon::getNowBattlingArea() {
  List<WarLocalDS> zones;
  const auto world = DataManager::instance()->warWorldInfo();
  if (!world) return zones;
  // An id without a row in the zone table is left out, so the list can be shorter than the
  // server's.
  for (const int32_t id : world->warRegionList)
    if (const auto zone = zoneOf(id)) zones.push_back(zone);
  // FontEnd is 1 and BackEnd 2, which puts the front first. Being stable, the sort leaves zones of
  // one type in the server's order.
  std::ranges::stable_sort(zones, {}, [](const auto& zone) { return zone->WarType; });
  return zones;
}

Ptr<WarLocalDS> NationWarCommon::getFontEndDS() { return battlingZone(WarType::FontEnd); }

int32_t NationWarCommon::getFontEndLocalID() {
  const auto zone = getFontEndDS();
  return zone ? zone->ID : 0;
}

int32_t NationWarCommon::getBackEndLocalID() {
  const auto zone = battlingZone(WarType::BackEnd);
  return zone ? zone->ID : 0;
}

// What the server says of the present comes before the table's starting nation, which counts only
// when neither list names the zone or no world data has come. The result is 0 when there is no row
// either.
int32_t NationWarCommon::getOppcupyCountry(int32_t zone) {
  if (const auto world = DataManager::instance()->warWorldInfo()) {
    if (holds(world->PKULandList, zone)) return PKU;
    if (holds(world->USHLandList, zone)) return USH;
  }
  const auto row = zoneOf(zone);
  return row ? row->StartingCountry : 0;
}

NationWarCommon::AreaStatus NationWarCommon::getAreaADStatus(int32_t zone) {
  return getAreaADStatus(zoneOf(zone));
}

NationWarCommon::AreaStatus NationWarCommon::getAreaADStatus(const Ptr<WarLocalDS>& zone) {
  if (!zone) return AreaStatus::None;
  const int32_t own = getMyCountry(), owner = getOppcupyCountry(zone->ID);
  // Without a nation of his own, or with a zone nobody holds, the player is on neither side. This
  // must come before the comparison, or 0 and 0 would pass for defence. With own 1 and owner 2 the
  // result is Attack.
  if (own == 0 || owner == 0) return AreaStatus::Middle;
  return own == owner ? AreaStatus::Defense : AreaStatus::Attack;
}

int64_t NationWarCommon::getFontEndStrongholdPoint(int64_t def) {
  const auto week = DataManager::instance()->weekStrongholdBattleResult();
  // `def` stands in only while there is no result; a stored count of 0 is returned as 0.
  return week ? week->PKUAccumPoints : def;
}
