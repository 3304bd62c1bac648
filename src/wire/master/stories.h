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
  int32_t ID{};  // mission id
  Text Name{};   // title of the mission in the achievement list
  int32_t Type{};
  int32_t KeyMission{};
  int32_t CondType{};      // condition kind
  int32_t CondValue{};     // target value of the condition
  int32_t RewardType{};    // reward kind (GiftRelatedStaticFunc::GiftType)
  int32_t RewardID{};      // reward id within its kind
  int32_t RewardValue{};   // reward count
  int64_t TimeStart{};     // start of the window of an event mission (type 4), Unix seconds
  int64_t TimeEnd{};       // end of that window, Unix seconds
  Text CondDescription{};  // text of the condition
  int64_t update_time{};   // change stamp
  int32_t TargetType{};    // where the "go" button of an unfinished mission leads
  int32_t TargetValue{};   // parameter of that link, passed to it as decimal text
  int32_t CondID{};
  int32_t AccountTimeType{};
  int32_t AccountCreateTime{};
  int32_t LastLoginTime{};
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
