// Design tables of chapters, quests, and the levels and rewards of enemies.
#pragma once

#include "wire/record.h"

// A chapter of quests, and when it is open.
struct QuestChapterDSData {
  int32_t ID{};            // chapter id
  int32_t Type{};          // tab of the quest hub: 1 Main, 2 Char, 3 Weekly, 4 Event
  Text Name{};             // chapter title on its buttons in the hub
  int32_t DisplayOrder{};  // sort key
  int32_t TimeType{};      // MissionCommon::TimeType: always, TimeStart to TimeEnd, or by weekday
  int64_t TimeStart{};     // start of the window of rule 1, Unix seconds
  int64_t TimeEnd{};       // end of the window of rule 1, Unix seconds
  int32_t TimeValue1{};
  Text PicID{};  // resource name of the chapter's icon
  Text Description{};
  int64_t update_time{};  // change stamp
  Text BGID{};
  Text TimeValueExtra{};
  std::vector<int32_t> TimeValueExtraNum{};  // weekdays on which rule 2 opens it: 1 Sunday to 7 Saturday
  int32_t EVType{};        // event mark, 0 for none; 7 opens the chapter for the event window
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
  int32_t ID{};         // quest id
  int32_t ChapterID{};  // the chapter (QuestChapterDSData.ID)
  Text Name{};          // quest title in the quest list
  int32_t CostAP{};     // action points that starting the quest costs
  int32_t RobotENCost{};
  int32_t PlayerEXP{};
  int32_t BasicMoney{};
  int32_t PilotEXP{};
  int32_t CondType01{};
  int32_t CondValue1{};
  int32_t CondValue2{};
  int32_t NPCID{};            // helper: -1 none may join, 0 the player chooses, above it an EnemyDSData id
  int32_t KeyQuest{};         // quest that must be in the history first, 0 for none
  int32_t RewardType{};       // clear reward: kind (GiftRelatedStaticFunc::GiftType)
  int32_t RewardID{};         // clear reward: id within its kind
  int32_t RewardValue{};      // clear reward: count
  int32_t BonusRewardType{};  // bonus reward (earned with all three bonus goals): kind, as RewardType
  int32_t BonusRewardID{};    // bonus reward: id within its kind
  Text StartStoryID{};        // story played before the battle; "0" or empty for none
  Text EndStoryID{};          // story played after the battle, as StartStoryID
  int32_t BattleID01{};       // BattleDetailDS: conditions, and the levels of the quest's own helper
  int32_t WarResult1Type{};   // bonus goal 1: goal type; 0 no goal
  int32_t WarResult1Value{};  // bonus goal 1: parameter
  int32_t WarResult2Type{};   // bonus goal 2: goal type
  int32_t WarResult2Value{};  // bonus goal 2: parameter
  int32_t WarResult3Type{};   // bonus goal 3: goal type
  int32_t WarResult3Value{};  // bonus goal 3: parameter
  Text CondDescription{};     // free text of the quest's limitations
  Text Description{};
  int64_t update_time{};  // change stamp
  int64_t HardType{};     // difficulty: 0 normal, 1 hard
  int64_t Hard{};
  int32_t PointDisplay{};
  int32_t XaxisSet{};          // place of the quest's mark on the chapter's map
  int32_t YaxisSet{};          // vertical local position of that marker
  int32_t BounsRewardValue{};  // bonus reward: count
  int32_t KeyItemID{};         // item that the player must hold, 0 for none
  int32_t KeyItemValue{};      // key item: count needed
  int32_t LimitType{};
  int32_t LimitCount{};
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
  int32_t groupPilotLv01{};       // group 1 pilot level
  int32_t groupRobotLv01{};       // group 1 robot level
  int32_t groupReward01{};        // group 1 reward
  int32_t groupRewardChance01{};  // group 1 reward chance
  int32_t groupPilotLv02{};       // group 2 pilot level
  int32_t groupRobotLv02{};       // group 2 robot level
  int32_t groupReward02{};        // group 2 reward
  int32_t groupRewardChance02{};  // group 2 reward chance
  int32_t groupPilotLv03{};       // group 3 pilot level
  int32_t groupRobotLv03{};       // group 3 robot level
  int32_t groupReward03{};        // group 3 reward
  int32_t groupRewardChance03{};  // group 3 reward chance
  Text description{};
  int64_t update_time{};          // change stamp
  int32_t groupWeaponLV01{};      // group 1 weapon level
  int32_t groupWeaponLV02{};      // group 2 weapon level
  int32_t groupWeaponLV03{};      // group 3 weapon level
  int32_t groupPilotLv04{};       // group 4 pilot level
  int32_t groupRobotLv04{};       // group 4 robot level
  int32_t groupReward04{};        // group 4 reward
  int32_t groupRewardChance04{};  // group 4 reward chance
  int32_t groupPilotLv05{};       // group 5 pilot level
  int32_t groupRobotLv05{};       // group 5 robot level
  int32_t groupReward05{};        // group 5 reward
  int32_t groupRewardChance05{};  // group 5 reward chance
  int32_t groupPilotLv06{};       // group 6 pilot level
  int32_t groupRobotLv06{};       // group 6 robot level
  int32_t groupReward06{};        // group 6 reward
  int32_t groupRewardChance06{};  // group 6 reward chance
  int32_t groupWeaponLV04{};      // group 4 weapon level
  int32_t groupWeaponLV05{};      // group 5 weapon level
  int32_t groupWeaponLV06{};      // group 6 weapon level
};
RECORD(RewardLvDSData, ID, groupPilotLv01, groupRobotLv01, groupReward01, groupRewardChance01, groupPilotLv02,
       groupRobotLv02, groupReward02, groupRewardChance02, groupPilotLv03, groupRobotLv03, groupReward03,
       groupRewardChance03, description, update_time, groupWeaponLV01, groupWeaponLV02, groupWeaponLV03,
       groupPilotLv04, groupRobotLv04, groupReward04, groupRewardChance04, groupPilotLv05, groupRobotLv05,
       groupReward05, groupRewardChance05, groupPilotLv06, groupRobotLv06, groupReward06, groupRewardChance06,
       groupWeaponLV04, groupWeaponLV05, groupWeaponLV06)
