#include "rules/GuildCommon.h"

#include "data/store/DataManager.h"
#include "engine/text/numbers.h"
#include "engine/text/text.h"
#include "wire/master/places.h"
#include "wire/player/account.h"
#include "wire/player/guild.h"

namespace {

using Buildings = std::vector<std::pair<int32_t, int32_t>>;

// Two lists of numbers between commas; an id without a level is left out.
void addBuildings(Buildings& buildings, const std::string& ids, const std::string& levels) {
  auto id = engine::split(ids, ','), level = engine::split(levels, ',');
  for (size_t i = 0; i < std::min(id.size(), level.size()); ++i) {
    auto building = engine::toNumber<int32_t>(id[i]), lv = engine::toNumber<int32_t>(level[i]);
    if (building && lv) buildings.emplace_back(*building, *lv);
  }
}

}  // namespace

Ptr<GuildMemberData> GuildCommon::getMyGuildStatus() {
  auto store = DataManager::instance();
  auto account = store->accountData();
  if (!account) return nullptr;
  auto members = store->GetGuildMemberMap();
  if (auto* own = members->find(account->GuildID))
    if (auto member = own->rows.first(&GuildMemberData::acctID, account->UID)) return member;
  for (const auto& [guild, group] : members)
    if (auto member = group.rows.first(&GuildMemberData::acctID, account->UID)) return member;
  return nullptr;
}

Ptr<GuildData> GuildCommon::getMyGuild() {
  auto member = getMyGuildStatus();
  return member ? DataManager::instance()->GetGuildData().first(&GuildData::UID, member->guildUID) : nullptr;
}

Buildings GuildCommon::getBuildingLvPair(const Ptr<GuildData>& guild) {
  Buildings buildings;
  if (!guild) return buildings;
  addBuildings(buildings, guild->mainbuildingIndexList, guild->mainbuildingLvList);
  addBuildings(buildings, guild->guildWarbuildingIndexList, guild->guildWarbuildingLvList);
  return buildings;
}

Ptr<BuildingDS> GuildCommon::getBuilding(int32_t id, int32_t lv) {
  return DataManager::instance()->GetBuildingDS().first(
      [&](const BuildingDS& row) { return row.ID == id && row.LV == lv; });
}

int32_t GuildCommon::effectValue(BuildingEffect effect) {
  int32_t value = 0;
  for (auto [id, lv] : getBuildingLvPair(getMyGuild())) {
    auto building = getBuilding(id, lv);
    if (building && building->EffectType == effect) value = building->EffectValue;
  }
  return value;
}
