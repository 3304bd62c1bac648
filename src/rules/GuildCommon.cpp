/*
 * Answers questions about guilds from rows in the store, looked up afresh at each call. Questions
 * about the player begin with his member row, whose guildUID leads to the guild row; the building
 * lists in that row lead to the BuildingDS rows whose effects are summed or picked. Having a
 * member row is not yet membership, since applicants and invited players have one too, so
 * IsInGuild and effectValue also look at the status. Only updatememberList sends anything to the
 * server.
 */
#include "rules/GuildCommon.h"

#include "data/store/DataManager.h"
#include "engine/text/numbers.h"
#include "engine/text/text.h"
#include "net/NetClient.h"
#include "wire/master/places.h"
#include "wire/player/account.h"
#include "wire/player/guild.h"

#include <algorithm>

namespace {

using Buildings = std::vector<std::pair<int32_t, int32_t>>;

// Two lists of numbers between commas; an id without a level is left out.
void addBuildings(Buildings& buildings, const std::string& ids, const std::string& levels) {
  auto id = engine::split(ids, ','), level = engine::split(levels, ',');
  // The shorter list sets the end: ids "1,2,3" with levels "0,4" give (1, 0) and (2, 4).
  for (size_t i = 0; i < std::min(id.size(), level.size()); ++i) {
    auto building = engine::toNumber<int32_t>(id[i]), lv = engine::toNumber<int32_t>(level[i]);
    // Asks whether both texts were numbers, not whether they differ from 0, so a building at level
    // 0 stays in.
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
  // The row of an applicant or invited player can lie under another guild than the one in his
  // account, so the other groups are searched too. With several such rows the first one found
  // counts.
  for (const auto& [guild, group] : members)
    if (auto member = group.rows.first(&GuildMemberData::acctID, account->UID)) return member;
  return nullptr;
}

Ptr<GuildData> GuildCommon::getMyGuild() {
  // Goes by the guild of the member row, not by the account's GuildID, so an applicant gets the
  // guild he applied to.
  auto member = getMyGuildStatus();
  return member ? getGuildByID(member->guildUID) : nullptr;
}

bool GuildCommon::IsInGuild() {
  auto own = getMyGuildStatus();
  return own && own->status == ENUM_MEMBER;
}

bool GuildCommon::isOfficer() {
  auto own = getMyGuildStatus();
  return own && (own->position == ENUM_DEPUTY_CHAIRMAN || own->position == ENUM_CHAIRMAN);
}

// --- any guild ---

Ptr<GuildData> GuildCommon::getGuildByID(int64_t guild) {
  return DataManager::instance()->GetGuildData().first(&GuildData::UID, guild);
}

List<GuildMemberData> GuildCommon::getGuildMemberListByID(int64_t guild) {
  auto members = DataManager::instance()->GetGuildMemberMap();
  auto* group = members->find(guild);
  return group ? *group->rows : List<GuildMemberData>();
}

int64_t GuildCommon::getGuildMemberVersionByID(int64_t guild) {
  auto members = DataManager::instance()->GetGuildMemberMap();
  auto* group = members->find(guild);
  // 0 stands for a list that the store does not hold; updatememberList sends it as the version
  // held.
  return group ? group->version : 0;
}

Ptr<GuildMemberData> GuildCommon::getGuildMemberStatusByID(int64_t guild, int64_t account) {
  auto members = DataManager::instance()->GetGuildMemberMap();
  auto* group = members->find(guild);
  return group ? group->rows.first(&GuildMemberData::acctID, account) : nullptr;
}

bool GuildCommon::isAcctIDInMyGuild(int64_t account) {
  auto own = getMyGuildStatus();
  auto other = own ? getGuildMemberStatusByID(own->guildUID, account) : nullptr;
  // An applicant or invited player has a row in the guild as well, hence the look at the status.
  return other && other->status == ENUM_MEMBER;
}

void GuildCommon::updatememberList() {
  if (auto guild = getMyGuild())
    NetClient::instance()->SendMsg(
        make<RequestGuildAction>({.actionType = RequestAllGuildMember,
                                  .version = static_cast<int32_t>(getGuildMemberVersionByID(guild->UID))}));
}

// --- buildings ---

Buildings GuildCommon::getBuildingLvPair(const Ptr<GuildData>& guild) {
  Buildings buildings;
  if (!guild) return buildings;
  // The order matters: getBuildingLvByID takes the first match, effectValue the last.
  addBuildings(buildings, guild->mainbuildingIndexList, guild->mainbuildingLvList);
  addBuildings(buildings, guild->guildWarbuildingIndexList, guild->guildWarbuildingLvList);
  return buildings;
}

int32_t GuildCommon::getBuildingLvByID(const Ptr<GuildData>& guild, int32_t building) {
  if (!guild) return -1;
  for (auto [id, lv] : getBuildingLvPair(guild))
    if (id == building) return lv;
  // A building that is not listed counts as level 0. A required level of 0 is therefore met by any
  // guild, but not by a null one, as -1 >= 0 fails.
  return 0;
}

Ptr<BuildingDS> GuildCommon::getBuilding(int32_t id, int32_t lv) {
  return DataManager::instance()->GetBuildingDS().first(
      [&](const BuildingDS& row) { return row.ID == id && row.LV == lv; });
}

std::string GuildCommon::getBuildingName(int32_t id) {
  // Each level has a row of its own; the name is taken from that of level 0.
  auto row = getBuilding(id, 0);
  return row ? std::string(row->name) : "";
}

bool GuildCommon::canPay(const GuildData& guild, const BuildingDS& next) {
  return guild.resourceS >= next.ResourceS && guild.resourceC >= next.ResourceC && guild.money >= next.money;
}

bool GuildCommon::hasRequiredBuilding(const Ptr<GuildData>& guild, const BuildingDS& next) {
  return next.KeyBuildingID == 0 || getBuildingLvByID(guild, next.KeyBuildingID) >= next.KeyBuildingLV;
}

bool GuildCommon::isBuildCanUpgradeTo(const Ptr<GuildData>& guild, const Ptr<BuildingDS>& next) {
  // The null checks have to come first, as both pointers are dereferenced for the calls behind
  // them.
  return guild && next && canPay(*guild, *next) && hasRequiredBuilding(guild, *next);
}

int64_t GuildCommon::sumOfEffects(const Ptr<GuildData>& guild, BuildingFunction function,
                                  const BuildingRows& rows) {
  int64_t sum = 0;
  // A building whose level has no row adds nothing.
  for (auto [id, lv] : getBuildingLvPair(guild))
    if (auto building = rows(id, lv); building && building->EffectType == function)
      sum += building->EffectValue;
  return sum;
}

int64_t GuildCommon::getMaxGuildMember() {
  auto guild = getMyGuild();
  // With two MEMBER_UP buildings worth 5 and 3 the limit is 10 + 5 + 3 = 18.
  return guild ? BASE_MEMBER_MAX + sumOfEffects(guild, MEMBER_UP) : 0;
}

int64_t GuildCommon::getMaxGuildResource() {
  auto guild = getMyGuild();
  return guild ? BASE_RESOURCE_MAX + sumOfEffects(guild, RESOURCE_UP) : 0;
}

int32_t GuildCommon::effectValue(BuildingFunction function) {
  int32_t value = 0;
  if (!IsInGuild()) return value;  // to which he may have applied
  for (auto [id, lv] : getBuildingLvPair(getMyGuild())) {
    auto building = getBuilding(id, lv);
    // Replaces the value instead of adding to it: 5 followed by 8 gives 8, where sumOfEffects
    // would give 13.
    if (building && building->EffectType == function) value = building->EffectValue;
  }
  return value;
}
