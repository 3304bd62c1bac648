#include "data/store/StrongholdStore.h"

#include "core/containers/Pair.h"
#include "data/store/RowIndex.h"
#include "data/store/WarRules.h"
#include "net/NetworkManager.h"
#include "wire/battle/stronghold.h"
#include "wire/battle/strongholdResults.h"

namespace {

bool isRunning() { return WarRules::isYourStrongHoldWarHappening(); }

template <class T>
Rows<T> sharedCopy(const List<T>& rows) {
  return std::make_shared<List<T>>(rows);
}

// Each pushed row takes the place of the held one with its key, or joins the list; then `told` hears of it.
// Whatever is done there, a logout included, the list stays until the end.
template <class T, class Key, class Told>
void replaceInPlace(Rows<T> held, const List<T>& pushed, Key T::*key, Told told) {
  RowIndex<T, Key> index(*held, key);
  for (const auto& row : pushed) {
    if (auto* place = index.find((*row).*key))
      *place = row;
    else
      index.add(row);
    told(row);
  }
}

bool holdsTroops(const StrongholdUnit& unit) {
  return (unit.m_fighterTeam && unit.m_fighterTeam->teamCount != 0) ||
         (unit.m_leavingTeam && !unit.m_leavingTeam->teamslotList.empty());
}

// A known player's unit is replaced, or goes when it has no troops left; an unknown one joins in any case.
void mergeUnits(List<StrongholdUnit>& held, const List<StrongholdUnit>& pushed) {
  RowIndex index(held, &StrongholdUnit::acctID);
  for (const auto& unit : pushed) {
    auto* place = index.find(unit->acctID);
    if (!place)
      index.add(unit);
    else if (holdsTroops(*unit))
      *place = unit;
    else
      index.remove(unit->acctID);
  }
}

}  // namespace

StrongholdStore::StrongholdStore() = default;

bool StrongholdStore::takesChanges() const { return isStrongholdDataSync && isRunning(); }

void StrongholdStore::SyncStrongholdWarData(bool isForce) {
  if (isStrongholdDataSync && !isForce)
    NotifyStrongholdWarDataSynced();
  else
    NetworkManager::SyncBattlefieldData();
}

void StrongholdStore::NotifyStrongholdWarDataSynced() {
  StrongholdPlayerInfoListUpdateEvent(nullptr, false);
  StrongholdPopulationListUpdateEvent(nullptr);
  StrongholdAreaDataListUpdateEvent(nullptr);
  StrongholdTeamDataListUpdateEvent();
}

void StrongholdStore::UpdateNationWarFullMapData(const List<StrongholdPopulation>& populations,
                                                 const List<StrongholdPlayerInfo>& players,
                                                 const List<StrongHoldAreaData>& areas) {
  if (isStrongholdDataSync || !isRunning()) return;
  isStrongholdDataSync = true;
  _strongholdPopulationList = sharedCopy(populations);
  _strongholdPlayerInfoList = sharedCopy(players);
  _strongholdAreaDataList = sharedCopy(areas);
  NotifyStrongholdWarDataSynced();
}

void StrongholdStore::StrongholdFinish(int32_t) {
  isStrongholdDataSync = false;
  if (_strongholdPopulationList) _strongholdPopulationList->clear();
  if (_strongholdPlayerInfoList) _strongholdPlayerInfoList->clear();
  if (_strongholdAreaDataList) _strongholdAreaDataList->clear();
  if (_strongholdTeamDataList) _strongholdTeamDataList->clear();
}

void StrongholdStore::UpdateStrongholdPopulationList(const List<StrongholdPopulation>& pushed) {
  if (!takesChanges()) return;
  Rows<StrongholdPopulation> regions = _strongholdPopulationList;
  RowIndex index(*regions, &StrongholdPopulation::regionID);
  for (const auto& region : pushed) {
    Ptr<StrongholdPopulation> held = region;
    if (auto* place = index.find(region->regionID)) {
      held = *place;
      mergeUnits(held->m_population, region->m_population);
    } else {
      index.add(region);
    }
    StrongholdPopulationListUpdateEvent(held);
  }
}

void StrongholdStore::UpdateStrongholdPlayerInfoList(const List<StrongholdPlayerInfo>& pushed) {
  if (!takesChanges()) return;
  replaceInPlace(_strongholdPlayerInfoList, pushed, &StrongholdPlayerInfo::acctID,
                 [](const auto& player) { StrongholdPlayerInfoListUpdateEvent(player, false); });
}

void StrongholdStore::DeleteStrongholdPlayerInfo(const std::vector<int64_t>& accountIDs) {
  if (!takesChanges()) return;
  Rows<StrongholdPlayerInfo> players = _strongholdPlayerInfoList;
  for (int64_t account : accountIDs) {
    auto player = players.first(&StrongholdPlayerInfo::acctID, account);
    if (!player) continue;
    StrongholdPlayerInfoListUpdateEvent(player, true);
    auto place = std::find(players->begin(), players->end(), player);
    if (place != players->end()) players->erase(place);
  }
}

void StrongholdStore::UpdateStrongholdAreaDataList(const List<StrongHoldAreaData>& pushed) {
  if (!takesChanges()) return;
  replaceInPlace(_strongholdAreaDataList, pushed, &StrongHoldAreaData::regionID,
                 [](const auto& area) { StrongholdAreaDataListUpdateEvent(area); });
}

void StrongholdStore::UpdateStrongholdTeamDataList(const List<StrongholdTeamData>& pushed,
                                                   const std::vector<int32_t>& deletedSlots, int32_t) {
  if (!isRunning()) return;
  if (!_strongholdTeamDataList) {
    _strongholdTeamDataList = sharedCopy(pushed);
  } else {
    RowIndex index(*_strongholdTeamDataList, &StrongholdTeamData::teamslot);
    for (const auto& team : pushed) {
      if (auto* place = index.find(team->teamslot))
        *place = team;
      else
        index.add(team);
    }
    for (int32_t slot : deletedSlots)
      if (index.find(slot)) index.remove(slot);
  }
  StrongholdTeamDataListUpdateEvent();
}

void StrongholdStore::UpdateStrongholdBattleResult(Ptr<StrongholdBattleResult> sbr) {
  if (!takesChanges()) return;
  _strongholdBattleResult = sbr;
  if (sbr->winner != 0) StrongholdFinish(sbr->winner);
  StrongholdBattleResultUpdateEvent();
}

void StrongholdStore::UpdateWeekStrongholdBattleResult(Ptr<StrongholdBattleResult> sbr) {
  _weekStrongholdBattleResult = sbr;
  WeekStrongholdBattleResultUpdateEvent();
}

void StrongholdStore::UpdateStrongholdRanking(Ptr<ResponseSHCB_Ranking> ranking) {
  if (!isRunning()) return;
  _strongholdRanking->clear();
  size_t pairs = std::min(ranking->acctIDList.size(), ranking->scoreList.size());
  for (size_t i = 0; i < pairs; ++i) _strongholdRanking->set(ranking->acctIDList[i], ranking->scoreList[i]);
}

void StrongholdStore::UpdateStrongholdMyScore(int32_t score) {
  if (isRunning()) _strongholdMyScore = score;
}

void StrongholdStore::UpdateStrongholdBattleSession(Ptr<ResponseSHCB_StrongholdBattleSession> push) {
  _strongholdSessionList = std::make_shared<std::vector<int32_t>>(push->sessionList);
  StrongholdSessionListUpdateEvent();
}

void StrongholdStore::UpdateStrongholdMsgData(Ptr<ChannelMsg> push) {
  if (push->channelMsgList.empty()) return;
  for (const auto& line : push->channelMsgList) _StrongholdMsgList->push_back({false, line});
  StrongholdMsgUdatedEvent();
}

void StrongholdStore::UpdateResponeSHTopInfo(Ptr<ResponeSHTopInfo> push) {
  _StrongHoldTopPosList.clear();
  size_t pairs = std::min(push->TeamID.size(), push->InPos.size());
  if (pairs == 0) return;
  for (size_t i = 0; i < pairs; ++i) _StrongHoldTopPosList.set(push->TeamID[i], push->InPos[i]);
  UpdateResponeSHTopInfoEvent();
}
