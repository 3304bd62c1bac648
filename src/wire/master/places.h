// Design tables of guild buildings and of places where the player can check in.
#pragma once

#include "wire/record.h"

// One level of a guild building.
struct BuildingDS {
  int32_t ID{};            // 1 to 6 the guild's main buildings, 7 to 11 those of the guild war
  int32_t LV{};            // level described, from 0; screens show one more; one that the guild lacks is at 0
  Text name{};             // building name
  int32_t buildingType{};  // not read
  int32_t EffectType{};    // GuildCommon::BuildingFunction at this level
  int32_t EffectValue{};   // size of the effect; its unit depends on the effect
  int32_t KeyBuildingID{};  // building that must have reached KeyBuildingLV first, 0 for none
  int32_t KeyBuildingLV{};  // level (counted from 0) that the key building needs; shown plus one
  int32_t ResourceC{};      // cost in the guild's resource C of reaching this level
  int32_t ResourceS{};      // cost in the guild's resource S of reaching this level
  int32_t money{};          // cost in the guild's money of reaching this level
  int32_t CDTime{};         // cool-down in minutes that reaching this level starts; below 1 shown as "-"
  Text Description{};       // text of the building's detail at this level
  int64_t update_time{};    // change stamp
};
RECORD(BuildingDS, ID, LV, name, buildingType, EffectType, EffectValue, KeyBuildingID, KeyBuildingLV,
       ResourceC, ResourceS, money, CDTime, Description, update_time)

// A place where the player can check in.
struct GPSDS {
  int32_t ID{};           // place id
  int32_t Type{};         // place type
  float LatitudeMax{};    // northern bound of the place (latitude, degrees), excluded
  float LongitudeMax{};   // eastern bound (longitude, degrees), excluded
  float LatitudeMin{};    // southern bound (latitude, degrees), excluded
  float LongitudeMin{};   // western bound (longitude, degrees), excluded
  int32_t RewardType{};   // not read: the reply carries the gift
  int32_t RewardID{};     // not read
  int32_t RewardValue{};  // not read
  Text Description{};     // not read
  Text gridName{};        // not read
  int64_t update_time{};  // change stamp
  int32_t XaxisSet{};     // not read
  int32_t YaxisSet{};     // not read
};
RECORD(GPSDS, ID, Type, LatitudeMax, LongitudeMax, LatitudeMin, LongitudeMin, RewardType, RewardID,
       RewardValue, Description, gridName, update_time, XaxisSet, YaxisSet)
