// Raids on strong enemies that players open, share and attack together.
#pragma once

#include "wire/record.h"

// Every request about raids; an action fills only the fields it needs.
struct RequestStrongEnemyAction {
  int32_t action{};           // a StrongEnemyCommon::StrongEnemyAction
  int32_t bossID{};           // id of the event boss
  int64_t bossOrBattleUID{};  // the boss's UID for actions 1 and 2, the attack record's UID for 3
  int32_t status{};           // the fighting team for actions 0 and 1; for 2 a StrongEnemyStatus, 2 to 4
  int64_t friendAcctID{};     // account id of the helper player chosen for the battle
  int32_t shareMask{};        // with action 2: -1 shares the boss with every player as well, else 0
};
RECORD(RequestStrongEnemyAction, action, bossID, bossOrBattleUID, status, friendAcctID, shareMask)

// What became of it.
struct ResponseStrongEnemy {
  int32_t result{};  // 0 is success
  bool bUpdated{};   // only in the notice: false when the player's list of bosses is out of date
};
RECORD(ResponseStrongEnemy, result, bUpdated)

// A boss that some player opened.
struct StrongEnemyData {
  int64_t UID{};       // the boss's instance id; the row key
  int64_t ownerUID{};  // account id of the player who opened the boss
  Text ownerName{};
  int32_t bossID{};        // event boss id (EventBossDS.ID)
  int32_t bossLv{};        // boss level
  int32_t incarnation{};   // incarnation number of the boss
  int32_t bossBlood{};     // remaining share of the hit points
  int32_t peopleCount{};   // who have joined the fight; EventBossDS.maxPlayer of them fill it
  int32_t status{};        // a StrongEnemyCommon::StrongEnemyStatus
  int64_t createTime{};    // when the boss was opened; boss lists sort by it
  int64_t expiredTime{};   // when the boss escapes; the screens show the time left until then
  int64_t obsoleteTime{};  // after this time the boss and its reports are no longer shown
  int32_t maxBossBlood{};  // full hit points
  int32_t ShareMask{};     // not 0 when the boss is shared with every player
};
RECORD(StrongEnemyData, UID, ownerUID, ownerName, bossID, bossLv, incarnation, bossBlood, peopleCount, status,
       createTime, expiredTime, obsoleteTime, maxBossBlood, ShareMask)

struct ResponseStrongEnemyList {
  int32_t result{};                // result code; no screen reads it
  List<StrongEnemyData> SEList{};  // the bosses that are shared with every player
};
RECORD(ResponseStrongEnemyList, result, SEList)

// What a raid brought: three lists in the same order.
struct ResponseStrongEnemyPrize {
  int32_t result{};                     // 0 is success
  std::vector<int32_t> giftTypeList{};  // item type of each prize
  std::vector<int64_t> giftIDList{};    // item id of each prize
  std::vector<int64_t> countList{};     // count of each prize
};
RECORD(ResponseStrongEnemyPrize, result, giftTypeList, giftIDList, countList)

struct StrongEnemyDataList {
  List<StrongEnemyData> addStrongEnemyList{};    // rows to add or replace
  std::vector<int64_t> deleteStrongEnemyList{};  // UID values of bosses to remove
};
RECORD(StrongEnemyDataList, addStrongEnemyList, deleteStrongEnemyList)

// One player's attack on a boss.
struct StrongEnemyBattleInfo {
  int64_t UID{};              // the attack record's id; the row key
  int64_t acctID{};           // account id of the attacking player
  int64_t strongEnemyUID{};   // UID of the boss attacked
  int32_t bossLv{};           // boss level
  int32_t incarnation{};      // boss incarnation
  int32_t team{};             // team number of the attack
  int32_t initalBlood{};      // the boss's hit-point value before the attack
  int32_t endBlood{};         // the boss's hit-point value after the attack
  int32_t bloodReduced{};     // share of the boss taken off by this attack; shown as hit points
  int64_t battleRecordUID{};  // id of the battle record of this attack
  int32_t battleStatus{};     // 1 while the attack's battle is running
  int32_t bossStatus{};       // StrongEnemyStatus of the boss; 5 and 6 mean the raid is over
  int32_t prizeTaken{};       // 1 once the final result and its prizes were read
  int64_t createTime{};       // when the attack started; lists of attack records sort by it
  int64_t finishTime{};       // when it finished; reports are listed newest first by it
  int64_t obsoleteTime{};     // after this time the record is no longer offered as a report
  Text ownerName{};           // name of the boss's owner
  int32_t bossID{};           // event boss id
  int32_t peopleCount{};      // players who have joined the fight
  int64_t ownerAcctID{};      // account id of the boss's owner
  int64_t pointGains{};       // raid points this attack earned
  Text acctName{};            // name of the attacking player
  int64_t acctLV{};           // level of the attacking player
  int64_t SEMaxBlood{};       // the boss's full hit points
  int64_t RankRef{};          // ranking value of the attacker
};
RECORD(StrongEnemyBattleInfo, UID, acctID, strongEnemyUID, bossLv, incarnation, team, initalBlood, endBlood,
       bloodReduced, battleRecordUID, battleStatus, bossStatus, prizeTaken, createTime, finishTime,
       obsoleteTime, ownerName, bossID, peopleCount, ownerAcctID, pointGains, acctName, acctLV, SEMaxBlood,
       RankRef)

struct StrongEnemyBattleInfoList {
  List<StrongEnemyBattleInfo> addBattleList{};  // rows to add or replace
  std::vector<int64_t> deleteBattleList{};      // UID values of attack records to remove
};
RECORD(StrongEnemyBattleInfoList, addBattleList, deleteBattleList)

// How a raid ended.
struct StrongEnemyBattleReport {
  int64_t UID{};           // the report's id; the row key
  int64_t acctID{};        // account id of the player the report is for
  int32_t bossID{};        // event boss id
  int32_t bossLv{};        // boss level
  Text ownerName{};        // name of the boss's owner
  int64_t ownerAcctID{};   // account id of the boss's owner
  int32_t battleResult{};  // 0 if the boss was killed, others if it escaped
  int32_t peopleCount{};   // players who joined the fight
  int64_t finishTime{};    // when the raid ended; reports are listed newest first
};
RECORD(StrongEnemyBattleReport, UID, acctID, bossID, bossLv, ownerName, ownerAcctID, battleResult,
       peopleCount, finishTime)

struct StrongEnemyBattleReportList {
  List<StrongEnemyBattleReport> addReportList{};  // rows to add or replace; reports are never deleted by push
};
RECORD(StrongEnemyBattleReportList, addReportList)

// How much one player did to a boss.
struct StrongEnemyMVPRank {
  int64_t RankRef{};         // ranking value, the highest first: the MVP
  Text AcctName{};           // the player's name
  int64_t TotalDamage{};     // total damage the player dealt to the boss
  int64_t AcctLv{};          // the player's level
  int64_t TotalPointGain{};  // total raid points the player gained on the boss
  int64_t StrongEnemyUID{};  // UID of the boss
  int32_t bossLv{};          // boss level
  int32_t incarnation{};     // boss incarnation
  int64_t AcctID{};          // the player's account id
};
RECORD(StrongEnemyMVPRank, RankRef, AcctName, TotalDamage, AcctLv, TotalPointGain, StrongEnemyUID, bossLv,
       incarnation, AcctID)

struct StrongEnemyMVPRankList {
  List<StrongEnemyMVPRank> addList{};     // rows to add or replace
  List<StrongEnemyMVPRank> deleteList{};  // rows to remove, matched by their identifying four fields
};
RECORD(StrongEnemyMVPRankList, addList, deleteList)

// What lending out robots brought.
struct HelpingFriendGainReport {
  int32_t helpingFriendCount{};     // how many times friends took the player's unit as helper
  int32_t helpingStrangerCount{};   // how many times other players did
  int32_t totalFriendsPointGain{};  // friend points the player gained by it
};
RECORD(HelpingFriendGainReport, helpingFriendCount, helpingStrangerCount, totalFriendsPointGain)
