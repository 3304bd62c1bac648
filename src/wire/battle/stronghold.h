// The map of a stronghold session: who holds what, who stands where, and whose teams are on their way.
#pragma once

#include "wire/record.h"

// A player on the map.
struct StrongholdPlayerInfo {
  int64_t UID{};            // row id on the server
  int64_t acctID{};         // the player's account id; the key for merging and deleting
  int32_t country{};        // the player's nation, WarCountry (1 PKU, 2 USH)
  int32_t warrating{};      // the player's war rating (rank grade shown next to the name)
  Text guildName{};         // name of the player's guild
  int32_t instance{};       // not read
  int64_t expiredTime{};    // server time at which the row ends
  Text name{};              // the player's name
  int32_t lv{};             // the player's level
  int32_t winningStreak{};  // the player's current run of won fights
};
RECORD(StrongholdPlayerInfo, UID, acctID, country, warrating, guildName, instance, expiredTime, name, lv,
       winningStreak)

// A stronghold.
struct StrongHoldAreaData {
  int64_t UID{};          // row id on the server
  int32_t regionID{};     // the stronghold's region id
  int32_t status{};       // the nation that holds the stronghold now, WarCountry
  int32_t instance{};     // not read
  int32_t PKUPoints{};    // the stronghold's current PKU points
  int64_t expiredTime{};  // server time at which the row ends
  int64_t maxPoints{};    // the stronghold's maximum points (its full strength)
};
RECORD(StrongHoldAreaData, UID, regionID, status, instance, PKUPoints, expiredTime, maxPoints)

// A player's teams that stay in a stronghold.
struct StrongholdFightingUnit {
  uint8_t teamCount{};  // how many of the player's teams are in the stronghold
};
RECORD(StrongholdFightingUnit, teamCount)

// A player's teams on their way: three lists in the same order.
struct StrongholdLeavingUnit {
  std::vector<uint8_t> teamslotList{};            // team slot of the travelling team
  std::vector<uint8_t> countryDestinationList{};  // region id of the stronghold that this team travels to
  std::vector<int64_t> expiryTimeList{};          // server time of arrival
};
RECORD(StrongholdLeavingUnit, teamslotList, countryDestinationList, expiryTimeList)

// A player's teams in one region.
struct StrongholdUnit {
  int64_t acctID{};                             // the player's account id
  Ptr<StrongholdFightingUnit> m_fighterTeam{};  // teams staying in the region; present in every row
  Ptr<StrongholdLeavingUnit> m_leavingTeam{};   // teams leaving the region; absent when none
};
RECORD(StrongholdUnit, acctID, m_fighterTeam, m_leavingTeam)

// Everybody in one region.
struct StrongholdPopulation {
  int32_t regionID{};                   // the stronghold's region id
  List<StrongholdUnit> m_population{};  // one row per player with teams there or leaving from there
};
RECORD(StrongholdPopulation, regionID, m_population)

// One of the player's own teams.
struct StrongholdTeamData {
  int64_t UID{};                  // row id on the server
  int64_t acctID{};               // owner's account id
  int32_t teamslot{};             // team slot number; the key for merging and deleting
  int32_t status{};               // what this team does
  int32_t areaID{};               // region id of the stronghold this team is in (or leaves from)
  int32_t destAreaID{};           // region id of the stronghold it travels to
  int64_t actionCDExpiredTime{};  // server time at which the current move, fight or repair ends
  int64_t expiredTime{};          // server time at which the row ends
  int32_t blood{};                // this team's remaining strength in percent, 0 to 100
};
RECORD(StrongholdTeamData, UID, acctID, teamslot, status, areaID, destAreaID, actionCDExpiredTime,
       expiredTime, blood)

struct StrongholdTeamDataList {
  List<StrongholdTeamData> addStrongholdTeamList{};  // teams to add or replace
  std::vector<int32_t> deleteList{};                 // team slot numbers of teams to remove
  int32_t deleteReason{};                            // why the teams were removed
};
RECORD(StrongholdTeamDataList, addStrongholdTeamList, deleteList, deleteReason)

// The whole map.
struct ResponseSHCB_FullMapData {
  List<StrongholdPopulation> mapPopulation{};   // every region with people
  List<StrongHoldAreaData> mapAreaList{};       // every stronghold's state
  List<StrongholdPlayerInfo> playerInfoList{};  // every player on the map
  int64_t currentServerTime{};                  // not read
};
RECORD(ResponseSHCB_FullMapData, mapPopulation, mapAreaList, playerInfoList, currentServerTime)

// Which team holds which position: two lists in the same order.
struct ResponeSHTopInfo {
  std::vector<int32_t> InPos{};  // position belonging to the entry at the same index of TeamID
  std::vector<int32_t> TeamID{};
};
RECORD(ResponeSHTopInfo, InPos, TeamID)

// The player's score as "CB_MyScore", a code for the log as "CB_Diagnosis".
struct ResponseSHCB {
  int32_t result{};
};
RECORD(ResponseSHCB, result)

struct ResponseSHCB_AddPlayerInfo {
  List<StrongholdPlayerInfo> allPlayerInfo{};  // players to add or replace
};
RECORD(ResponseSHCB_AddPlayerInfo, allPlayerInfo)

struct ResponseSHCB_AddStrongholdArea {
  List<StrongHoldAreaData> areaInfoList{};  // strongholds to add or replace
};
RECORD(ResponseSHCB_AddStrongholdArea, areaInfoList)

// People came to a region or left it.
struct ResponseSHCB_AddStrongholdUnit {
  List<StrongholdPopulation> unitList{};  // regions whose people changed
};
RECORD(ResponseSHCB_AddStrongholdUnit, unitList)

struct ResponseSHCB_DeletePlayerInfo {
  std::vector<int64_t> deletePlayerList{};  // account ids
};
RECORD(ResponseSHCB_DeletePlayerInfo, deletePlayerList)

// When the day's sessions start.
struct ResponseSHCB_StrongholdBattleSession {
  std::vector<int32_t> sessionList{};  // start of each session, in minutes after midnight at UTC+8
};
RECORD(ResponseSHCB_StrongholdBattleSession, sessionList)
