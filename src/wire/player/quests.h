// Starting and ending a quest battle, and what the player has achieved in each quest.
#pragma once

#include "wire/record.h"

struct BattleBGDS;
struct BattleUnitData;
struct DropItem;

// Sends a team into a quest battle.
struct RequestStartQuest {
  int32_t quest_id{};           // a QuestDSData, or with quest type 1 a PilotQuestDSData
  int32_t team_id{};            // number of the sent team
  int64_t version_updatetim{};  // DataManager::lastUpdateTime of the master data
  uint8_t questType{};
  int64_t helperAcctID{};  // account id of the chosen helper, 0 for none
};
RECORD(RequestStartQuest, quest_id, team_id, version_updatetim, questType, helperAcctID)

// The set-up of the battle that the client then plays.
struct ResponseStartQuest {
  int32_t quest_ID{};
  Text start_story_ID{};  // story played before the battle when the quest has no history yet
  Text end_story_ID{};
  int32_t battle_map_ID{};          // map id; the battle sets up the map's environment skills from it
  int32_t mapDirection{};           // orientation of the map
  List<BattleUnitData> unitList{};  // every unit of the battle, one entry per unit
  Ptr<BattleBGDS> battleBg{};       // the battle-background row; its LandformDetail text defines the map
  int32_t WinCondition{};           // win-condition mask
  int32_t LoseCondition{};          // lose-condition mask
  int32_t MaxRound{};               // round limit
  Text BGM{};                       // music of the battle
  uint8_t questType{};
  int32_t team_id{};      // number of the sent team; copied into the end request
  int32_t CanContinue{};  // 1 when the player may continue after a defeat
};
RECORD(ResponseStartQuest, quest_ID, start_story_ID, end_story_ID, battle_map_ID, mapDirection, unitList,
       battleBg, WinCondition, LoseCondition, MaxRound, BGM, questType, team_id, CanContinue)

// One change of a unit's hit points.
struct ClientBattleRecord {
  uint8_t turn{};      // turn number
  uint8_t target{};    // battle id of the unit whose hit points changed
  int32_t curhp{};     // hit points after the change, within 0 and the maximum
  int32_t hpChange{};  // the change: negative for damage, positive for healing
  int32_t WID{};       // weapon that caused it; a status effect's id stands here negated
};
RECORD(ClientBattleRecord, turn, target, curhp, hpChange, WID)

// Every change of hit points in a battle, in order.
struct ClientBattleRecordList {
  List<ClientBattleRecord> battleRecords{};  // one entry per hit-point change, in the order they happened
};
RECORD(ClientBattleRecordList, battleRecords)

// What the player has achieved in one quest.
struct QuestHistory {
  int64_t UID{};  // row id
  int32_t questID{};
  int64_t ownerUID{};    // owner account
  int32_t questType{};   // quest type, here a 32-bit field
  int32_t rewardFlag{};  // won so far: bit 0 cleared, 1 to 3 the bonus goals, 4 the special reward
  int32_t competeCount{};
  int64_t countExpiredTime{};
};
RECORD(QuestHistory, UID, questID, ownerUID, questType, rewardFlag, competeCount, countExpiredTime)

// What the battle brought.
struct ResponseEndQuest {
  int32_t accountExp{};                 // account experience earned
  int32_t money{};                      // money earned
  int32_t pilotExp{};                   // experience earned by each pilot of pilotUIDList
  std::vector<int64_t> pilotUIDList{};  // the pilots that earn experience, written unpacked
  int64_t leaderPilotUID{};             // the leader pilot, who earns leaderExpBonus on top
  int32_t leaderExpBonus{};
  int64_t mvpUnitPilotUID{};  // the most valuable pilot, who earns mvpExpBonus on top
  int32_t mvpExpBonus{};
  List<DropItem> dropItemList{};  // items won
  uint8_t questType{};
  Ptr<QuestHistory> questHistroy{};  // the quest's history row after this battle
  int64_t helperID{};                // account id of the helper used
  Text end_story_ID{};               // story played after the result
};
RECORD(ResponseEndQuest, accountExp, money, pilotExp, pilotUIDList, leaderPilotUID, leaderExpBonus,
       mvpUnitPilotUID, mvpExpBonus, dropItemList, questType, questHistroy, helperID, end_story_ID)

struct QuestHistoryList {
  int64_t ownerUID{};                     // the account that owns the rows
  List<QuestHistory> questHistoryList{};  // new or changed rows
  std::vector<int64_t> deletedList{};     // ids of rows to remove
};
RECORD(QuestHistoryList, ownerUID, questHistoryList, deletedList)

// Reports the outcome. After a defeat or when given up, only the first fields and the type are filled.
struct RequestEndQuest {
  int32_t quest_id{};
  int32_t team_id{};              // number of the sent team
  int32_t missionCompeteFlag{};   // bits as in QuestHistory.rewardFlag
  int64_t mvpPilotUID{};          // pilot instance of the most valuable unit
  List<DropItem> dropItemList{};  // items dropped in the battle
  uint8_t questType{};
  Ptr<ClientBattleRecordList> result{};  // every change of hit points
};
RECORD(RequestEndQuest, quest_id, team_id, missionCompeteFlag, mvpPilotUID, dropItemList, questType, result)
