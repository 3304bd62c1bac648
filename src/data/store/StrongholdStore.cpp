/*
 * Holds the state of a running stronghold war and folds the server's pushes into it.
 * SyncStrongholdWarData asks for the battlefield, UpdateNationWarFullMapData takes the full map
 * and raises `isStrongholdDataSync`, and from then on regions, players and areas are merged row by
 * row and announced. Such changes are dropped before the map has come or while no war runs; teams,
 * ranking and own score need only the running war. StrongholdFinish lowers the flag and empties
 * the lists. The weekly result, sessions, chat and top positions are taken at any time.
 */
#include "data/store/StrongholdStore.h"

#include "core/containers/Pair.h"
#include "data/store/DataCommon.h"
#include "data/store/WarRules.h"
#include "net/NetworkManager.h"
#include "wire/battle/stronghold.h"
#include "wire/battle/strongholdResults.h"

namespace {

bool isRunning() { return WarRules::isYourStrongHoldWarHappening(); }

template <class T>
Rows<T> sharedCopy(const List<T>& rows) {
  // The new list shares the row objects but not the list itself, so later merges leave the
  // caller's list alone.
  return std::make_shared<List<T>>(rows);
}

// Where the first row with each key stands. `more` keys may join.
template <class T, class Key>
KeyTable<Key, size_t> placesIn(const List<T>& rows, Key T::*key, size_t more) {
  KeyTable<Key, size_t> places(rows.size() + more);
  // Runs backwards so that the first row wins: for the keys 5, 7, 5 it notes 5 at 2, 7 at 1, then
  // 5 at 0.
  for (size_t i = rows.size(); i-- > 0;) places[(*rows[i]).*key] = i;
  return places;
}

// Each pushed row is folded into the held one with its key, or joins the list; then `told` hears of the row
// that is held now. Whatever is done there, a logout included, the list stays until the end.
template <class T, class Key, class Fold, class Told>
void merge(Rows<T> held, const List<T>& pushed, Key T::*key, Fold fold, Told told) {
  // `held` is passed by value: this copy keeps the list alive even if a listener makes the store
  // drop its own.
  auto places = placesIn(*held, key, pushed.size());
  size_t known = held.size();
  for (const auto& row : pushed) {
    if (held.size() != known) places = placesIn(*held, key, pushed.size());  // who was told has changed it
    const size_t* place = places.find((*row).*key);
    if (place) {
      fold((*held)[*place], row);
    } else {
      // Noted at once, so a second row with this key in the same push is folded into the first
      // instead of joining again.
      places[(*row).*key] = held.size();
      held->push_back(row);
    }
    // Measured before the listeners run; a different size at the next row means that the places
    // are stale and must be found again.
    known = held.size();
    told(place ? (*held)[*place] : row);
  }
}

// The slot takes over the pushed row object; whoever kept the old pointer still sees the old
// state.
constexpr auto replace = [](auto& held, const auto& pushed) { held = pushed; };

// Troops on their way out count too: a unit without fighters stays as long as its leaving team has
// slots.
bool holdsTroops(const StrongholdUnit& unit) {
  return (unit.m_fighterTeam && unit.m_fighterTeam->teamCount != 0) ||
         (unit.m_leavingTeam && !unit.m_leavingTeam->teamslotList.empty());
}

// A known player's unit is replaced, or goes when it has no troops left; an unknown one joins in any case.
void mergeUnits(List<StrongholdUnit>& held, const List<StrongholdUnit>& pushed) {
  constexpr size_t gone = SIZE_MAX;
  auto places = placesIn(held, &StrongholdUnit::acctID, pushed.size());
  for (const auto& unit : pushed) {
    size_t* place = places.find(unit->acctID);
    if (!place || *place == gone) {
      // Also the way back for a player removed earlier in this push: with accounts 1 and 2 held, a
      // push of 1 without troops and then 1 with troops empties slot 0 and adds 1 at index 2,
      // which leaves 2, 1.
      places[unit->acctID] = held.size();
      held.push_back(unit);
    } else if (holdsTroops(*unit)) {
      held[*place] = unit;
    } else {
      // Only a gap for now, since erasing here would shift the rows behind it and spoil the noted
      // places.
      held[std::exchange(*place, gone)] = nullptr;
    }
  }
  erase(held, nullptr);
}

}  // namespace

StrongholdStore::StrongholdStore() = default;

// The full map also creates the lists that the merges dereference, so a change must not get past
// this check before it.
bool StrongholdStore::takesChanges() const { return isStrongholdDataSync && isRunning(); }

// With a map at hand and no force, the listeners are merely told to read the held data again.
void StrongholdStore::SyncStrongholdWarData(bool isForce) {
  if (isStrongholdDataSync && !isForce)
    NotifyStrongholdWarDataSynced();
  else
    NetworkManager::SyncBattlefieldData();
}

void StrongholdStore::NotifyStrongholdWarDataSynced() {
  // A null row means that the whole list may have changed, whereas a merge names the row.
  StrongholdPlayerInfoListUpdateEvent(nullptr, false);
  StrongholdPopulationListUpdateEvent(nullptr);
  StrongholdAreaDataListUpdateEvent(nullptr);
  StrongholdTeamDataListUpdateEvent();
}

void StrongholdStore::UpdateNationWarFullMapData(const List<StrongholdPopulation>& populations,
                                                 const List<StrongholdPlayerInfo>& players,
                                                 const List<StrongHoldAreaData>& areas) {
  // Once a map is held, another one is ignored until the flag is down again.
  if (isStrongholdDataSync || !isRunning()) return;
  // Raised before the listeners are told, so they already find the store ready for changes.
  isStrongholdDataSync = true;
  _strongholdPopulationList = sharedCopy(populations);
  _strongholdPlayerInfoList = sharedCopy(players);
  _strongholdAreaDataList = sharedCopy(areas);
  NotifyStrongholdWarDataSynced();
}

void StrongholdStore::StrongholdFinish(int32_t) {
  isStrongholdDataSync = false;
  // Emptied in place, so those who share a list see it empty too. A list that has not been set up
  // yet is null.
  if (_strongholdPopulationList) _strongholdPopulationList->clear();
  if (_strongholdPlayerInfoList) _strongholdPlayerInfoList->clear();
  if (_strongholdAreaDataList) _strongholdAreaDataList->clear();
  if (_strongholdTeamDataList) _strongholdTeamDataList->clear();
}

void StrongholdStore::UpdateStrongholdPopulationList(const List<StrongholdPopulation>& pushed) {
  if (!takesChanges()) return;
  merge(
      _strongholdPopulationList, pushed, &StrongholdPopulation::regionID,
      [](const auto& held, const auto& region) { mergeUnits(held->m_population, region->m_population); },
      [](const auto& region) { StrongholdPopulationListUpdateEvent(region); });
}

void StrongholdStore::UpdateStrongholdPlayerInfoList(const List<StrongholdPlayerInfo>& pushed) {
  if (!takesChanges()) return;
  merge(_strongholdPlayerInfoList, pushed, &StrongholdPlayerInfo::acctID, replace,
        [](const auto& player) { StrongholdPlayerInfoListUpdateEvent(player, false); });
}

void StrongholdStore::DeleteStrongholdPlayerInfo(const std::vector<int64_t>& accountIDs) {
  if (!takesChanges()) return;
  Rows<StrongholdPlayerInfo> players = _strongholdPlayerInfoList;
  const auto& goes = StrongholdPlayerInfoListUpdateEvent;
  // With nobody listening, one merge removes all of them without a search per player.
  if (goes.empty())
    return DataCommon::UpdateSomeList(*players, {}, accountIDs, &StrongholdPlayerInfo::acctID);
  // Whoever is told finds each player still in the list, and nobody who went before.
  for (int64_t account : accountIDs) {
    auto player = players.first(&StrongholdPlayerInfo::acctID, account);
    // An account that is unknown, or named twice and already gone, is passed over without an
    // event.
    if (!player) continue;
    goes(player, true);
    // Searched for only now, because the listener may have moved or removed the player.
    auto place = std::find(players->begin(), players->end(), player);
    if (place != players->end()) players->erase(place);
  }
}

void StrongholdStore::UpdateStrongholdAreaDataList(const List<StrongHoldAreaData>& pushed) {
  if (!takesChanges()) return;
  merge(_strongholdAreaDataList, pushed, &StrongHoldAreaData::regionID, replace,
        [](const auto& area) { StrongholdAreaDataListUpdateEvent(area); });
}

void StrongholdStore::UpdateStrongholdTeamDataList(const List<StrongholdTeamData>& pushed,
                                                   const std::vector<int32_t>& deletedSlots, int32_t) {
  // Does not wait for the full map, which carries no teams.
  if (!isRunning()) return;
  if (!_strongholdTeamDataList) {
    // The first push becomes the list as it stands; `deletedSlots` applies only to a list already
    // held.
    _strongholdTeamDataList = sharedCopy(pushed);
  } else {
    // Nobody is told of single rows here; one event after the deletions covers the whole push.
    merge(_strongholdTeamDataList, pushed, &StrongholdTeamData::teamslot, replace, [](const auto&) {});
    DataCommon::UpdateSomeList(*_strongholdTeamDataList, {}, deletedSlots, &StrongholdTeamData::teamslot);
  }
  StrongholdTeamDataListUpdateEvent();
}

void StrongholdStore::UpdateStrongholdBattleResult(Ptr<StrongholdBattleResult> sbr) {
  if (!takesChanges()) return;
  _strongholdBattleResult = sbr;
  // A winner of 0 leaves the war going. Otherwise the lists are emptied before the event, so its
  // listeners find only the result.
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
  // The two lists run in parallel and the shorter one decides: 3 accounts with 2 scores give 2
  // entries.
  size_t pairs = std::min(ranking->acctIDList.size(), ranking->scoreList.size());
  for (size_t i = 0; i < pairs; ++i) _strongholdRanking->set(ranking->acctIDList[i], ranking->scoreList[i]);
}

void StrongholdStore::UpdateStrongholdMyScore(int32_t score) {
  if (isRunning()) _strongholdMyScore = score;
}

void StrongholdStore::UpdateStrongholdBattleSession(Ptr<ResponseSHCB_StrongholdBattleSession> push) {
  // A new list each time, so whoever holds the previous one keeps it unchanged.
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
  // An empty push still clears the old positions, but without an event.
  if (pairs == 0) return;
  for (size_t i = 0; i < pairs; ++i) _StrongHoldTopPosList.set(push->TeamID[i], push->InPos[i]);
  UpdateResponeSHTopInfoEvent();
}
