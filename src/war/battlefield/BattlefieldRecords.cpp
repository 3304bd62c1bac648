/*
 * Keeps the client's picture of the war: strongholds, players, teams under way, the player's own
 * teams and the totals of both countries. The tables give the first state, and followStore then
 * subscribes to the store, whose handlers take one changed row or, when given none, read the whole
 * list again. Totals of strongholds are kept by difference, so a former owner is counted out
 * before his record is overwritten. The handlers for areas, players, population and teams also
 * raise a readiness flag and end in CheckAllReady, by which the preparation learns that its rows
 * have come.
 */
#include "war/battlefield/BattlefieldRecords.h"

#include "core/Debug.h"
#include "data/store/DataManager.h"
#include "rules/war/NationWarCommon.h"
#include "wire/battle/expeditions.h"
#include "wire/battle/stronghold.h"
#include "wire/battle/strongholdResults.h"
#include "wire/master/war.h"
#include "wire/player/account.h"
#include "wire/player/inventory.h"
#include "wire/player/teams.h"

#include <algorithm>

using BattlefieldCommon::ClientTeamStatus;
using BattlefieldCommon::ServerTeamStatus;

namespace {

constexpr int32_t PKU = NationWarCommon::PKU, USH = NationWarCommon::USH;

// One more, or one less, for a country of the two.
void count(int32_t country, int32_t& ofPKU, int32_t& ofUSH, int32_t change) {
  // Other values, such as 0 for nobody, change neither total, so callers need not test for them.
  if (country == PKU) ofPKU += change;
  if (country == USH) ofUSH += change;
}
void countStronghold(BattlefieldInfo& totals, int32_t owner, int32_t change) {
  count(owner, totals.PKUStronghold, totals.USHStronghold, change);
}
void countPlayer(BattlefieldInfo& totals, int32_t country, int32_t change) {
  count(country, totals.PKUPeopleNum, totals.USHPeopleNum, change);
}

// Overwrites what the server reports and leaves the residents and what came from the table.
void take(BFStrongholdInfo& info, const StrongHoldAreaData& area) {
  info.regionID = area.regionID;
  info.owner = area.status;
  info.PKUPoints = area.PKUPoints;
  info.maxHP = area.maxPoints;
  Debug::Log("UpdateBFStrongholdInfo: ", area.regionID, " area max HP = ", area.maxPoints);
}

// The war rating is not taken here; the full listing adds it.
void take(BFPlayerInfo& player, const StrongholdPlayerInfo& info) {
  player.acctID = info.acctID;
  player.name = info.name;
  player.level = info.lv;
  player.country = info.country;
  player.guildName = info.guildName;
}

// The very moment of expiry counts as passed.
bool hasPassed(int64_t serverTime) { return DataManager::instant(serverTime) <= DataManager::utcNow(); }

// A fight or a repair is over once its time has passed; the server says nothing more of it.
ClientTeamStatus ConvertServerStatusToClient(const StrongholdTeamData& row) {
  const bool isOver = hasPassed(row.actionCDExpiredTime);
  switch (static_cast<ServerTeamStatus>(row.status)) {
    // Moving does not end by the clock. With an expiry a minute ago a fight gives Idle, but a
    // march stays Move until the server sends a row with its new state.
    case ServerTeamStatus::Moving:
      return ClientTeamStatus::Move;
    case ServerTeamStatus::Fighting:
      return isOver ? ClientTeamStatus::Idle : ClientTeamStatus::Fight;
    case ServerTeamStatus::Repairing:
      return isOver ? ClientTeamStatus::Idle : ClientTeamStatus::Repair;
    default:
      return ClientTeamStatus::None;
  }
}

}  // namespace

void BattlefieldRecords::followStore() {
  using Records = BattlefieldRecords;
  DataManager::StrongholdTeamDataListUpdateEvent.add(this, &Records::OnStrongholdTeamDataListUpdateEvent);
  DataManager::StrongholdAreaDataListUpdateEvent.add(this, &Records::OnStrongholdAreaDataListUpdateEvent);
  DataManager::StrongholdPlayerInfoListUpdateEvent.add(this, &Records::OnStrongholdPlayerInfoListUpdateEvent);
  DataManager::StrongholdPopulationListUpdateEvent.add(this, &Records::OnStrongholdPopulationListUpdateEvent);
  DataManager::StrongholdBattleResultUpdateEvent.add(this, &Records::OnStrongholdBattleResultUpdateEvent);
}

// --- from the tables ---

void BattlefieldRecords::PrepareStrongholdInfoList() {
  if (!dsData) return Debug::LogError("WarLocalDS data == null");
  // Where the table names no owner, a score of exactly one tells who held the zone before.
  const auto result = DataManager::instance()->strongholdBattleResult();
  // Scores of 1 and 0 give PKU, 0 and 1 give USH, and 3 and 5 give nobody. PKU is asked first, so
  // 1 and 1 would give PKU.
  const int32_t holder = !result                       ? 0
                         : result->PKUAccumPoints == 1 ? PKU
                         : result->USHAccumPoints == 1 ? USH
                                                       : 0;
  for (const auto& row : DataManager::instance()->GetWarStrongholdDSList()) {
    // Rows are matched by the zone's layout, not by the ID of the zone.
    if (row->localID != dsData->StrongholdDistriType) continue;
    strongholdDSList.push_back(row);
    const int32_t owner = row->areaDistriType != 0 ? row->areaDistriType : holder;
    // Counted now, so that the first server row can count this owner out again without the total
    // going wrong.
    countStronghold(battlefieldInfo, owner, 1);
    bfStrongholdInfos[row->areaID] = {row->areaID, owner, row->areaFunctionType, 0, row->Description, 0, {}};
  }
}

void BattlefieldRecords::PrepareTeamInfoList() {
  // Slots run from 1 to MAX_TEAM, and each gets a record even without a team. Later updates walk
  // over these records and do not add to them.
  for (int32_t slot = 1; slot <= MAX_TEAM; ++slot) {
    bfTeamInfos.set(slot, {.team = slot});
    UpdateTeamInfoByTeamSlot(bfTeamInfos.at(slot));
  }
}

// A team that the server knows nothing of: it may be sent when it has a leader and is not on an expedition.
void BattlefieldRecords::UpdateTeamInfoByTeamSlot(BFTeamInfo& team) const {
  const auto store = DataManager::instance();
  // Place 0 of a team is its leader's.
  const auto leader = store->GetTeamSlotList().first(
      [&](const TeamSlot& place) { return place.teamNumber == team.team && place.teamIndex == 0; });
  // Without a leader the record stays as the caller has set it up.
  if (!leader || leader->pilotUID <= 0) return;
  if (const auto pilot = store->GetPilotInsList().first(&PilotInstance::UID, leader->pilotUID))
    team.pilotID = pilot->pilotID;
  const auto away = NationWarCommon::getRuninngExpeditionDatas();
  const bool isBusy = std::ranges::any_of(
      away, [&](const auto& expedition) { return expedition->teamslotNumber == team.team; });
  // A team on an expedition keeps its leader's ID but is not made idle.
  if (!isBusy) team.clientStatus = ClientTeamStatus::Idle;
}

// Searches the rows kept for this zone and gives null for an area outside it.
Ptr<WarStrongholdDS> BattlefieldRecords::GetStrongholdDS(int32_t shID) const {
  const auto row = std::ranges::find_if(strongholdDSList, [&](const auto& ds) { return ds->areaID == shID; });
  return row == strongholdDSList.end() ? nullptr : *row;
}

// --- strongholds ---

void BattlefieldRecords::OnStrongholdAreaDataListUpdateEvent(Ptr<StrongHoldAreaData> area) {
  // Raised before the update because a full reading may lower it again, when the store has no list
  // yet.
  bfStrongholdInfoReady = true;
  area ? UpdateBFStrongholdInfo(*area) : UpdateBFStrongholdInfos();
  CheckAllReady();
}

void BattlefieldRecords::UpdateBFStrongholdInfos() {
  const auto areas = DataManager::instance()->strongholdAreaDataList();
  bfStrongholdInfoReady = static_cast<bool>(areas);
  if (!areas) return;
  for (const auto& area : areas) {
    BFStrongholdInfo& info = bfStrongholdInfos[area->regionID];
    // If an area goes from USH to PKU, totals of 4 and 3 become 5 and 2. If the owner is the same,
    // the two calls cancel out.
    countStronghold(battlefieldInfo, info.owner, -1);
    countStronghold(battlefieldInfo, area->status, 1);
    take(info, *area);
  }
  StrongholdInfoReadyEvent();
}

void BattlefieldRecords::UpdateBFStrongholdInfo(const StrongHoldAreaData& area) {
  // Here the events depend on what has changed, whereas a full reading sends one event for all. A
  // change of the maximum alone sends none.
  if (BFStrongholdInfo* info = bfStrongholdInfos.find(area.regionID)) {
    if (info->owner != area.status) {
      countStronghold(battlefieldInfo, info->owner, -1);
      countStronghold(battlefieldInfo, area.status, 1);
      StrongholdOwnerChangedEvent(area.regionID, area.status);
      strongholdOwnerChanged();  // the map shows it by now
    }
    if (info->PKUPoints != area.PKUPoints) StrongholdPointChangedEvent(area.regionID, area.PKUPoints);
  } else {
    countStronghold(battlefieldInfo, area.status, 1);
  }
  // Stored last, since the comparisons above need the former owner and points. A listener that
  // reads the record during those events still finds the old values; the new ones come as
  // arguments.
  take(bfStrongholdInfos[area.regionID], area);
}

// --- players ---

BFPlayerInfo* BattlefieldRecords::playerOf(int64_t account) const {
  // Null for an account that is not listed. The list owns the record, so the pointer must not be
  // kept beyond its removal.
  const auto player =
      std::ranges::find_if(bfPlayerInfos, [&](const auto& held) { return held->acctID == account; });
  return player == bfPlayerInfos.end() ? nullptr : player->get();
}

void BattlefieldRecords::OnStrongholdPlayerInfoListUpdateEvent(Ptr<StrongholdPlayerInfo> player,
                                                               bool isRemoved) {
  bfPlayerInfoReady = true;
  player ? UpdateBFPlayerInfo(*player, isRemoved) : UpdateBFPlayerInfos();
  CheckAllReady();
}

void BattlefieldRecords::UpdateBFPlayerInfos() {
  const auto players = DataManager::instance()->strongholdPlayerInfoList();
  bfPlayerInfoReady = static_cast<bool>(players);
  // Without a list the former players and totals stand.
  if (!players) return;
  bfPlayerInfos.clear();
  // All are counted afresh below, so the totals start from zero here instead of going by
  // difference.
  battlefieldInfo.PKUPeopleNum = battlefieldInfo.USHPeopleNum = 0;
  for (const auto& info : players) {
    const auto player = bfPlayerInfos.emplace_back(make<BFPlayerInfo>());
    take(*player, *info);
    player->warrating = info->warrating;
    countPlayer(battlefieldInfo, info->country, 1);
  }
  PlayerInfoReadyEvent();
  BattlefieldInfoUpdateEvent();
}

// Who joins later has no war rating until all are listed again.
void BattlefieldRecords::UpdateBFPlayerInfo(const StrongholdPlayerInfo& info, bool isRemoved) {
  BFPlayerInfo* player = playerOf(info.acctID);
  if (!player && isRemoved) return;
  // 0 stands for not being there. A newcomer to USH goes from 0 to USH and adds one, one who
  // leaves goes from USH to 0 and takes one away, and a change of country does both.
  const int32_t former = player ? player->country : 0, present = isRemoved ? 0 : info.country;
  if (!player) player = bfPlayerInfos.emplace_back(make<BFPlayerInfo>()).get();
  if (!isRemoved) take(*player, info);
  if (former != present) {
    countPlayer(battlefieldInfo, former, -1);
    countPlayer(battlefieldInfo, present, 1);
    BattlefieldInfoUpdateEvent();
  }
  // Erased at the end, because player points into this list and its country was needed for the
  // count. Listeners to the event above still find the one who leaves.
  if (isRemoved) erase_if(bfPlayerInfos, [&](const auto& held) { return held->acctID == info.acctID; });
}

// --- who stays where, and who is on his way ---

void BattlefieldRecords::OnStrongholdPopulationListUpdateEvent(Ptr<StrongholdPopulation> population) {
  bfPopulationInfoReady = true;
  if (population) {
    UpdateBFPopulationInfo(*population);
    // The lines are counted from the teams under way, so they follow the new population.
    UpdateTransportLineInfos();
    StrongholdPopulationUpdateEvent(population->regionID);
  } else {
    UpdateBFPopulationInfos();
  }
  CheckAllReady();
}

void BattlefieldRecords::UpdateBFPopulationInfos() {
  const auto populations = DataManager::instance()->strongholdPopulationList();
  bfPopulationInfoReady = static_cast<bool>(populations);
  if (!populations) return;
  bfTransportInfos.clear();
  // Cleared for all strongholds first, as one that has emptied may have no row of its own. For the
  // same reason all of them are announced below.
  for (auto& [area, info] : bfStrongholdInfos) info.residents.clear();
  for (const auto& population : populations) UpdateBFPopulationInfo(*population);
  UpdateTransportLineInfos();
  for (const auto& [area, info] : bfStrongholdInfos) StrongholdPopulationUpdateEvent(area);
  TransportInfoReadyEvent();
}

// Its people anew. A unit without a part has no teams of that kind.
void BattlefieldRecords::UpdateBFPopulationInfo(const StrongholdPopulation& population) {
  const int32_t area = population.regionID;
  // Drops the teams that set out from this area and leaves those that started elsewhere, even if
  // they are heading here.
  std::erase_if(bfTransportInfos, [&](const BFTransportInfo& team) { return team.regionID == area; });
  BFStrongholdInfo& info = bfStrongholdInfos[area];
  info.regionID = area;
  info.residents.clear();
  for (const auto& unit : population.m_population) {
    if (unit->m_fighterTeam && unit->m_fighterTeam->teamCount > 0)
      info.residents[unit->acctID] = unit->m_fighterTeam->teamCount;
    if (!unit->m_leavingTeam) continue;
    const auto& [slots, destinations, times] = *unit->m_leavingTeam;
    // The three lists run in parallel, and the shortest sets the end: three slots with two times
    // give two teams.
    for (size_t i = 0; i < std::min({slots.size(), destinations.size(), times.size()}); ++i)
      bfTransportInfos.push_back({unit->acctID, slots[i], area, destinations[i], times[i]});
  }
}

// The player's own teams are drawn from their records.
void BattlefieldRecords::UpdateTransportLineInfos() {
  // Lines that fall out of use are kept with a usage of 0, so that their end is announced as well.
  // From 2 to 0 sends an event; at the next update 0 meets 0 and nothing is sent.
  for (auto& line : bfTransportLineInfos) line.lastUsage = std::exchange(line.usage, 0);
  const auto account = DataManager::instance()->accountData();
  for (const auto& team : bfTransportInfos) {
    const BFPlayerInfo* player = playerOf(team.acctID);
    // A line belongs to a country, so a team whose player is not listed yet cannot be counted.
    if (!player || (account && account->UID == team.acctID)) continue;
    const auto isIts = [&](const BFTransportLineInfo& line) {
      // Direction and country both count: the way back, or the same way used by the other side, is
      // a line of its own.
      return line.startID == team.regionID && line.goalID == team.destinationID &&
             line.user == player->country;
    };
    auto line = std::ranges::find_if(bfTransportLineInfos, isIts);
    if (line == bfTransportLineInfos.end())
      line = bfTransportLineInfos.insert(line, {team.regionID, team.destinationID, player->country});
    ++line->usage;
  }
  for (const auto& line : bfTransportLineInfos)
    if (line.usage != line.lastUsage) TransportLineInfoUpdateEvent(line.startID, line.goalID);
}

// --- the player's own teams ---

void BattlefieldRecords::OnStrongholdTeamDataListUpdateEvent() {
  bfTeamInfoReady = true;
  UpdateTeamInfos();
  CheckAllReady();
}

void BattlefieldRecords::UpdateTeamInfos() {
  const auto rows = DataManager::instance()->strongholdTeamDataList();
  if (!rows) return;
  for (auto& [slot, team] : bfTeamInfos) {
    // A copy, as the record is changed in place and compared with it afterwards.
    const BFTeamInfo former = team;
    if (const auto row = rows.first(&StrongholdTeamData::teamslot, slot)) {
      // The row says nothing of the leader, so pilotID stays as it was; a team without a row is
      // built up anew, leader included.
      UpdateTeamInfo(*row, team);
    } else {  // not on the map, or no longer: it may be sent there
      team = {.team = slot};
      UpdateTeamInfoByTeamSlot(team);
    }
    if (team == former) continue;
    // The commands hear of a new status before the other listeners, so a choice of target that no
    // longer fits is dropped first.
    if (team.clientStatus != former.clientStatus || team.serverStatus != former.serverStatus)
      teamStatusChanged(team);
    TeamInfoUpdateEvent(slot);
  }
}

void BattlefieldRecords::UpdateTeamInfo(const StrongholdTeamData& row, BFTeamInfo& team) {
  team.regionID = row.areaID;
  team.destinationID = row.destAreaID;
  team.expiryTime = row.actionCDExpiredTime;
  team.serverStatus = static_cast<ServerTeamStatus>(row.status);
  team.clientStatus = ConvertServerStatusToClient(row);
  // The row may still hold the blood from before a repair that has since run out. Idle with 0 is
  // therefore shown as 100, while Idle with 40 stays 40 and a fighting team with 0 stays 0.
  team.hp = team.clientStatus == ClientTeamStatus::Idle && row.blood < 1 ? 100 : row.blood;
}

// Does between two server rows what the conversion does when a row arrives: it ends fights and
// repairs by the clock. serverStatus keeps what the server last said, and listeners get the
// general event alone.
void BattlefieldRecords::UpdateTeamInfoTimer() {
  for (auto& [slot, team] : bfTeamInfos) {
    const bool endsByItself =
        team.clientStatus == ClientTeamStatus::Fight || team.clientStatus == ClientTeamStatus::Repair;
    if (!endsByItself || !hasPassed(team.expiryTime)) continue;
    // The exchange gives back the former status, so a repair fills the team up while a fight
    // leaves its health alone.
    if (std::exchange(team.clientStatus, ClientTeamStatus::Idle) == ClientTeamStatus::Repair) team.hp = 100;
    TeamInfoUpdateEvent(slot);
  }
}

// Holds until the next server row for the team, which brings its own value. An unknown slot is
// ignored.
void BattlefieldRecords::setTeamHP(int32_t slot, int32_t hp) {
  BFTeamInfo* team = bfTeamInfos.find(slot);
  if (!team) return;
  team->hp = hp;
  TeamInfoUpdateEvent(slot);
}

// --- the war ---

void BattlefieldRecords::OnStrongholdBattleResultUpdateEvent() {
  const auto result = DataManager::instance()->strongholdBattleResult();
  if (!result) return;
  // The scores are running totals, so they replace the old ones and are not added to them.
  battlefieldInfo.PKUPoint = result->PKUAccumPoints;
  battlefieldInfo.USHPoint = result->USHAccumPoints;
  BattlefieldInfoUpdateEvent();
}

// The end of the preparation is no push of its own: it is a time that passes.
void BattlefieldRecords::updateStart() {
  const bool isOver = hasPassed(NationWarCommon::getNowStrongHoldFreezeExpiredTime());
  // Called again and again, this sends the event at the change from not started to started. If the
  // time is later moved ahead, isStarted falls back and the next passing is announced again.
  if (std::exchange(isStarted, isOver) != isOver && isOver) BattleStartEvent();
}
