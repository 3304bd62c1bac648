// Design tables of chapters, quests, and the levels and rewards of enemies.
#pragma once

#include "wire/record.h"

// A chapter of quests, and when it is open.
struct QuestChapterDSData {
  int32_t ID{};            // chapter id
  int32_t Type{};          // tab of the quest hub: 1 Main, 2 Char, 3 Weekly, 4 Event
  Text Name{};             // chapter title on its buttons in the hub
  int32_t DisplayOrder{};  // order in the drop-source list and the story collection; the hub does not use it
  int32_t TimeType{};      // MissionCommon::TimeType: always, TimeStart to TimeEnd, or by weekday
  int64_t TimeStart{};     // start of the window of rule 1, Unix seconds
  int64_t TimeEnd{};       // end of the window of rule 1, Unix seconds; the countdown runs to it
  int32_t TimeValue1{};    // not read
  Text PicID{};            // the chapter's icon, from the bundle "MissionIcon"
  Text Description{};      // not read
  int64_t update_time{};   // change stamp
  Text BGID{};             // not read
  Text TimeValueExtra{};   // not read
  std::vector<int32_t> TimeValueExtraNum{};  // weekdays on which rule 2 opens it: 1 Sunday to 7 Saturday
  int32_t EVType{};        // event mark, shown as "[EVENT{0:000}]", 0 for none; 7 also opens the chapter
  int64_t EVTimeStart{};   // start of the event window, Unix seconds
  int64_t EVTimeEnd{};     // end of the event window, Unix seconds
  int32_t Status{};        // 0 closes the chapter whatever its time rules
  Text IndeedTimeStart{};  // daily opening hour as "HH:mm", or "0" for none
  Text IndeedTimeEnd{};    // the countdown's daily end, "HH:mm" or "0"; opens and closes nothing
};
RECORD(QuestChapterDSData, ID, Type, Name, DisplayOrder, TimeType, TimeStart, TimeEnd, TimeValue1, PicID,
       Description, update_time, BGID, TimeValueExtra, TimeValueExtraNum, EVType, EVTimeStart, EVTimeEnd,
       Status, IndeedTimeStart, IndeedTimeEnd)

// A quest.
struct QuestDSData {
  int32_t ID{};               // quest id
  int32_t ChapterID{};        // the chapter (QuestChapterDSData.ID)
  Text Name{};                // quest title in the quest list
  int32_t CostAP{};           // action points that starting the quest costs, shown behind "[10258]"
  int32_t RobotENCost{};      // not read
  int32_t PlayerEXP{};        // not read
  int32_t BasicMoney{};       // not read
  int32_t PilotEXP{};         // not read
  int32_t CondType01{};       // not read
  int32_t CondValue1{};       // not read
  int32_t CondValue2{};       // not read
  int32_t NPCID{};            // helper: -1 none may join, 0 the player chooses, above it an EnemyDSData id
  int32_t KeyQuest{};         // quest that must be in the history first, 0 for none
  int32_t RewardType{};       // clear reward: kind (GiftRelatedStaticFunc::GiftType)
  int32_t RewardID{};         // clear reward: id within its kind
  int32_t RewardValue{};      // clear reward: count
  int32_t BonusRewardType{};  // bonus reward (for all three bonus goals): kind, below 1 no goals
  int32_t BonusRewardID{};    // bonus reward: id within its kind
  Text StartStoryID{};        // story before the battle: its id, "_" and more may follow; "0" or empty: none
  Text EndStoryID{};          // story played after the battle, as StartStoryID
  int32_t BattleID01{};       // BattleDetailDS: conditions, and the levels of the quest's own helper
  int32_t WarResult1Type{};  // bonus goal 1: Common::BattleBonusType; 0 no goal, and no bonus panel in battle
  int32_t WarResult1Value{};     // bonus goal 1: parameter
  int32_t WarResult2Type{};      // bonus goal 2: goal type
  int32_t WarResult2Value{};     // bonus goal 2: parameter
  int32_t WarResult3Type{};      // bonus goal 3: goal type
  int32_t WarResult3Value{};     // bonus goal 3: parameter
  Text CondDescription{};        // free text of the quest's limitations
  Text Description{};            // not read
  int64_t update_time{};         // change stamp
  int64_t HardType{};            // 0 normal, 1 hard; the hub shows one of them at a time
  int64_t Hard{};                // not read
  int32_t PointDisplay{};        // not read
  int32_t XaxisSet{};            // place of the quest's mark on the chapter's map
  int32_t YaxisSet{};            // vertical local position of that marker
  int32_t BounsRewardValue{};    // bonus reward: count
  int32_t KeyItemID{};           // item that the player must hold, 0 for none; the quest's row shows it
  int32_t KeyItemValue{};        // key item: count needed
  int32_t LimitType{};           // not read
  int32_t LimitCount{};          // not read
  int32_t SpecialRewardType{};   // special reward (earned with the special flag): kind, as RewardType
  int32_t SpecialRewardID{};     // special reward: id within its kind
  int32_t SpecialRewardValue{};  // special reward: count
};
RECORD(QuestDSData, ID, ChapterID, Name, CostAP, RobotENCost, PlayerEXP, BasicMoney, PilotEXP, CondType01,
       CondValue1, CondValue2, NPCID, KeyQuest, RewardType, RewardID, RewardValue, BonusRewardType,
       BonusRewardID, StartStoryID, EndStoryID, BattleID01, WarResult1Type, WarResult1Value, WarResult2Type,
       WarResult2Value, WarResult3Type, WarResult3Value, CondDescription, Description, update_time, HardType,
       Hard, PointDisplay, XaxisSet, YaxisSet, BounsRewardValue, KeyItemID, KeyItemValue, LimitType,
       LimitCount, SpecialRewardType, SpecialRewardID, SpecialRewardValue)

// Levels and rewards of enemies, in six groups.
struct RewardLvDSData {
  int32_t ID{};                   // row id; BattleDetailDS.RewardAndLVID names it
  int32_t groupPilotLv01{};       // not read
  int32_t groupRobotLv01{};       // not read
  int32_t groupReward01{};        // not read
  int32_t groupRewardChance01{};  // not read
  int32_t groupPilotLv02{};       // not read
  int32_t groupRobotLv02{};       // not read
  int32_t groupReward02{};        // not read
  int32_t groupRewardChance02{};  // not read
  int32_t groupPilotLv03{};       // not read
  int32_t groupRobotLv03{};       // not read
  int32_t groupReward03{};        // not read
  int32_t groupRewardChance03{};  // not read
  Text description{};             // not read
  int64_t update_time{};          // change stamp
  int32_t groupWeaponLV01{};      // not read
  int32_t groupWeaponLV02{};      // not read
  int32_t groupWeaponLV03{};      // not read
  int32_t groupPilotLv04{};       // not read
  int32_t groupRobotLv04{};       // not read
  int32_t groupReward04{};        // not read
  int32_t groupRewardChance04{};  // not read
  int32_t groupPilotLv05{};       // not read
  int32_t groupRobotLv05{};       // not read
  int32_t groupReward05{};        // not read
  int32_t groupRewardChance05{};  // not read
  int32_t groupPilotLv06{};       // level of the pilot of a quest's own helper
  int32_t groupRobotLv06{};       // level of his robot
  int32_t groupReward06{};        // not read
  int32_t groupRewardChance06{};  // not read
  int32_t groupWeaponLV04{};      // not read
  int32_t groupWeaponLV05{};      // not read
  int32_t groupWeaponLV06{};      // level of each of his weapons
};
RECORD(RewardLvDSData, ID, groupPilotLv01, groupRobotLv01, groupReward01, groupRewardChance01, groupPilotLv02,
       groupRobotLv02, groupReward02, groupRewardChance02, groupPilotLv03, groupRobotLv03, groupReward03,
       groupRewardChance03, description, update_time, groupWeaponLV01, groupWeaponLV02, groupWeaponLV03,
       groupPilotLv04, groupRobotLv04, groupReward04, groupRewardChance04, groupPilotLv05, groupRobotLv05,
       groupReward05, groupRewardChance05, groupPilotLv06, groupRobotLv06, groupReward06, groupRewardChance06,
       groupWeaponLV04, groupWeaponLV05, groupWeaponLV06)
