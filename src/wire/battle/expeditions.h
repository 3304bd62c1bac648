// Teams that the player sent on an expedition, and what they bring back.
#pragma once

#include "wire/record.h"

// An expedition of the nation war that the player sent out.
struct ExpeditionData {
  int64_t UID{};                    // instance id; actions 4 and 12 send it back
  int64_t acctID{};                 // owner's account id
  int32_t country{};                // WarCountry that it fights for: picks its name, and who gains the points
  int32_t expeditionType{};         // not read
  int32_t expeditionID{};           // its WarExpedition row
  int32_t winCount{};               // fights won so far, out of the row's battleTimes
  int32_t pendingPVPCount{};        // fights against players still waiting
  int32_t teamslotNumber{};         // team slot on the expedition (1 to 4)
  int32_t finish{};                 // 1 once over
  int64_t finishTime{};             // server time from which the end is counted
  int32_t warReportRead{};          // 1 once taken
  int32_t regionID{};               // not read
  int64_t expiredPointAwardTime{};  // not read
  int64_t createTime{};             // not read
};
RECORD(ExpeditionData, UID, acctID, country, expeditionType, expeditionID, winCount, pendingPVPCount,
       teamslotNumber, finish, finishTime, warReportRead, regionID, expiredPointAwardTime, createTime)

struct ExpeditionDataList {
  List<ExpeditionData> expeditionList{};  // rows to add or replace
  std::vector<int64_t> deletedList{};     // UID values of rows to remove
};
RECORD(ExpeditionDataList, expeditionList, deletedList)

// Another expedition that the player sent out.
struct NormalExpeditionData {
  int64_t UID{};           // instance id; the key
  int64_t acctID{};        // owner's account id
  int32_t ExpeditionID{};  // its ExpeditionDS row
  int64_t FinishTime{};    // server time at which the expedition ends
  int32_t TeamID{};        // team number on the expedition (1 to 4)
  int32_t Status{};        // Expedition_Status: 1 runs
  int64_t ExpiredTime{};   // not read
};
RECORD(NormalExpeditionData, UID, acctID, ExpeditionID, FinishTime, TeamID, Status, ExpiredTime)

struct NormalExpeditionDataList {
  int64_t ownerUID{};                    // not read
  List<NormalExpeditionData> InsList{};  // rows to add or replace
  std::vector<int64_t> deletedList{};    // UID values of rows to remove
};
RECORD(NormalExpeditionDataList, ownerUID, InsList, deletedList)

// What a war expedition brought.
struct ResponseWarExpeditionResult {
  int64_t expeditionUID{};              // UID of the war expedition the result belongs to
  int32_t expeditionID{};               // its WarExpedition row
  bool bWin{};                          // the expedition succeeded
  bool bSpecialAward{};                 // the reward below was given
  int32_t rewardType{};                 // reward kind; 0 none
  int32_t rewardID{};                   // id of the rewarded thing
  int32_t rewardValue{};                // how many
  int32_t accountExpAdd{};              // account experience gained
  int32_t pilotExpAdd{};                // pilot experience gained (total)
  int32_t cashAdd{};                    // in-game money gained
  int32_t VPAdd{};                      // victory points added to the expedition's own nation
  int32_t enemyVPDeduct{};              // victory points taken from the other nation
  int32_t contriPtsAdd{};               // contribution points gained
  int32_t warratingExpAdd{};            // war-rating experience gained
  std::vector<int64_t> pilotUIDList{};  // pilot instance ids of the expedition's team
  std::vector<int32_t>
      pilotExpGainList{};  // experience gained by the pilot at the same index of pilotUIDList
};
RECORD(ResponseWarExpeditionResult, expeditionUID, expeditionID, bWin, bSpecialAward, rewardType, rewardID,
       rewardValue, accountExpAdd, pilotExpAdd, cashAdd, VPAdd, enemyVPDeduct, contriPtsAdd, warratingExpAdd,
       pilotUIDList, pilotExpGainList)
