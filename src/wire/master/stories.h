// Design tables of stories, missions and global variables.
#pragma once

#include "wire/record.h"

// A story.
struct StoryDS {
  int32_t ID{};           // story id
  Text StoryDetail{};     // the story's tag script
  int64_t update_time{};  // change stamp
};
RECORD(StoryDS, ID, StoryDetail, update_time)

// A mission or an achievement.
struct MissionDS {
  int32_t ID{};               // mission id
  Text Name{};                // title of the mission in the achievement list
  int32_t Type{};             // tab: 1 main, 2 daily, 3 weekly, 4 event; 0 is not shown
  int32_t KeyMission{};       // must have been claimed first, 0 for none
  int32_t CondType{};         // AchievementCommon::MissionConditionType
  int32_t CondValue{};        // target; of kinds 5 and 7 the quest's or expedition's id, of 22 the login day
  int32_t RewardType{};       // reward kind (GiftRelatedStaticFunc::GiftType)
  int32_t RewardID{};         // reward id within its kind
  int32_t RewardValue{};      // reward count
  int64_t TimeStart{};        // start of the window of an event mission (type 4), Unix seconds
  int64_t TimeEnd{};          // end of that window, Unix seconds
  Text CondDescription{};     // text of the condition
  int64_t update_time{};      // change stamp
  int32_t TargetType{};       // where "go" leads: a HomeSceneLink::LinkType
  int32_t TargetValue{};      // parameter of the link: an address, a shop entry or a quest (0: the first)
  int32_t CondID{};           // not read
  int32_t AccountTimeType{};  // not 0: shown only once there is progress
  int32_t AccountCreateTime{};  // not read
  int32_t LastLoginTime{};      // not read
};
RECORD(MissionDS, ID, Name, Type, KeyMission, CondType, CondValue, RewardType, RewardID, RewardValue,
       TimeStart, TimeEnd, CondDescription, update_time, TargetType, TargetValue, CondID, AccountTimeType,
       AccountCreateTime, LastLoginTime)

// A setting of the server, by name.
struct GVariable {
  Text varType{};      // name of the variable, compared exactly (case-sensitive)
  int64_t value{};     // numeric value
  Text valueString{};  // text value
};
RECORD(GVariable, varType, value, valueString)
