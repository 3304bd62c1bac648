// Design tables of expeditions, those of the nation war and the others. PKU is nation 1, USH nation 2.
#pragma once

#include "wire/record.h"

// An expedition of the nation war.
struct WarExpedition {
  int32_t ID{};           // war expedition id
  int32_t groupID{};      // rows of one group are the difficulties of one expedition, one row of the list
  int32_t chapterID{};    // not read
  int32_t expeditType{};  // shown as "[ExpeditionType{0:0000}]"
  int32_t difficulty{};   // difficulty within the group, shown in brackets behind the name
  int32_t fulfillTime{};  // minutes per battle
  int32_t playerExp{};    // not read
  int32_t basicMoney{};   // not read
  int32_t pilotExp{};     // not read
  int32_t battleTimes{};  // number of battles of the expedition
  int32_t maxBattleLossTimes{};  // loss limit; the detail shows this value plus one
  int32_t PVPRate{};             // not read
  int32_t ourVPoint{};           // not read
  int32_t enemyVPoint{};         // not read
  int32_t contributionPoint{};
  int32_t costPercent{};           // shown in the detail as "[20498B]"
  int32_t pvpGroup{};              // not read
  int64_t update_time{};           // change stamp
  Text PKUAtkName{};               // for nation 1, while the back region is attacked
  Text PKUDefName{};               // for nation 1, while it is defended
  Text USHAtkName{};               // for nation 2
  Text USHDefName{};               // for nation 2, while it is defended
  int32_t PKUPCBattleGroup{};      // not read
  int32_t PKUNPCBattleGroupID{};   // not read
  int32_t PKUEVBattleGroupID{};    // not read
  int32_t PKUEVBattleGroupRate{};  // not read
  int32_t USHPCBattleGroup{};      // not read
  int32_t USHNPCBattleGroupID{};   // not read
  int32_t USHEVBattleGroupID{};    // not read
  int32_t USHEVBattleGroupRate{};  // not read
  int32_t PKURewardType{};         // reward for a player of nation 1
  int32_t PKURewardID{};           // reward for nation 1: item id
  int32_t PKURewardValue{};        // reward for nation 1: count
  int32_t PKURewardRate{};         // not read
  int32_t USHRewardType{};         // reward for a player of nation 2: item type
  int32_t USHRewardID{};           // reward for nation 2: item id
  int32_t USHRewardValue{};        // reward for nation 2: count
  int32_t USHRewardRate{};         // not read
  Text PKUATTDescription{};        // for nation 1, while the back region is attacked
  Text PKUDEFDescription{};        // for nation 1, while it is defended
  Text USHATTDescription{};        // for nation 2, while the back region is attacked
  Text USHDEFDescription{};        // for nation 2, while it is defended
  int32_t status{};                // 1 makes the row available; any other value withdraws it
  int64_t Starttime{};             // start of the row's availability window
  int64_t Endtime{};               // end of the row's availability window
};
RECORD(WarExpedition, ID, groupID, chapterID, expeditType, difficulty, fulfillTime, playerExp, basicMoney,
       pilotExp, battleTimes, maxBattleLossTimes, PVPRate, ourVPoint, enemyVPoint, contributionPoint,
       costPercent, pvpGroup, update_time, PKUAtkName, PKUDefName, USHAtkName, USHDefName, PKUPCBattleGroup,
       PKUNPCBattleGroupID, PKUEVBattleGroupID, PKUEVBattleGroupRate, USHPCBattleGroup, USHNPCBattleGroupID,
       USHEVBattleGroupID, USHEVBattleGroupRate, PKURewardType, PKURewardID, PKURewardValue, PKURewardRate,
       USHRewardType, USHRewardID, USHRewardValue, USHRewardRate, PKUATTDescription, PKUDEFDescription,
       USHATTDescription, USHDEFDescription, status, Starttime, Endtime)

// Kept, but read by nothing.
struct WarExpeditionChapter {
  int32_t ID{};           // chapter id
  int32_t BGType01{};     // background type 1
  int32_t BGType02{};     // background type 2
  int32_t BGType03{};     // background type 3
  int32_t BGType04{};     // background type 4
  int32_t BGType05{};     // background type 5
  int32_t BGType06{};     // background type 6
  int32_t BGType07{};     // background type 7
  int32_t BGType08{};     // background type 8
  int32_t BGType09{};     // background type 9
  int32_t BGType10{};     // background type 10
  int64_t update_time{};  // change stamp
};
RECORD(WarExpeditionChapter, ID, BGType01, BGType02, BGType03, BGType04, BGType05, BGType06, BGType07,
       BGType08, BGType09, BGType10, update_time)

// An expedition.
struct ExpeditionDS {
  int32_t ID{};              // normal expedition id
  int32_t ChapterID{};       // chapter of the expedition (ExpeditionChapterDS.ID)
  Text Name{};               // name shown in the list
  int32_t SkillGroup{};      // not read
  int32_t CondLeaderLV{};    // lowest level of the leader's pilot; 0 means no level requirement
  int32_t TeamTotalPoint{};  // lowest total team power; 0 means no power requirement
  int32_t Cond01Type{};      // ExpeditionCommon::ConditionType of condition 1; 0 means none
  int32_t Cond01Value{};     // value that condition 1 compares with
  int32_t Cond01count{};     // number of team positions that must meet condition 1
  int32_t Cond02Type{};      // kind of condition 2; 0 means no condition
  int32_t Cond02Value{};     // value of condition 2
  int32_t Cond02count{};     // number of team positions that must meet condition 2
  int32_t FulFillTime{};     // duration in minutes
  int32_t BasicMoney{};      // money reward
  int32_t PilotEXP{};        // pilot experience, shown as a count of the item "PilotExpItem"
  int32_t RewardReC{};       // reward of resource C
  int32_t RewardReS{};       // reward of resource S
  int32_t Reward1Type{};     // extra reward 1: gift type
  int32_t Reward1ID{};       // extra reward 1: item id; 0 means no extra reward 1
  int32_t Reward1Count{};    // extra reward 1: count
  int32_t Reward1Rate{};     // not read
  int32_t Reward2Type{};     // extra reward 2: gift type
  int32_t Reward2ID{};       // extra reward 2: item id; 0 means no extra reward 2
  int32_t Reward2Count{};    // extra reward 2: count
  int32_t Reward2Rate{};     // not read
  Text CondDescription{};    // text of the expedition's detail page
  Text Description{};        // not read
  int64_t update_time{};     // change stamp
};
RECORD(ExpeditionDS, ID, ChapterID, Name, SkillGroup, CondLeaderLV, TeamTotalPoint, Cond01Type, Cond01Value,
       Cond01count, Cond02Type, Cond02Value, Cond02count, FulFillTime, BasicMoney, PilotEXP, RewardReC,
       RewardReS, Reward1Type, Reward1ID, Reward1Count, Reward1Rate, Reward2Type, Reward2ID, Reward2Count,
       Reward2Rate, CondDescription, Description, update_time)

// A chapter of expeditions.
struct ExpeditionChapterDS {
  int32_t ID{};            // chapter id
  int32_t Type{};          // ExpeditionCommon::ExpedType; the area list has one entry for each
  int32_t DisplayOrder{};  // first key of the order of the expedition list
  Text Name{};             // not read
  int32_t Status{};        // 0 closes the chapter
  int32_t TimeType{};   // ExpeditionCommon::ExpedTimeType: always, from TimeStart to TimeEnd, or daily hours
  int64_t TimeStart{};  // opening time for time rule 1
  int64_t TimeEnd{};    // closing time for time rule 1
  Text IndeedTimeStart{};     // daily opening time "HH:mm" for time rule 2; "0" means always
  Text IndeedTimeEnd{};       // daily closing time "HH:mm" for time rule 2; "0" means always
  Text Description{};         // not read
  int32_t ConcurrentLimit{};  // not read
  int64_t update_time{};      // change stamp
};
RECORD(ExpeditionChapterDS, ID, Type, DisplayOrder, Name, Status, TimeType, TimeStart, TimeEnd,
       IndeedTimeStart, IndeedTimeEnd, Description, ConcurrentLimit, update_time)
