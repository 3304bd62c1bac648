// Design tables of guild buildings and of places where the player can check in.
#pragma once

#include "wire/record.h"

// One level of a guild building.
struct BuildingDS {
  int32_t ID{};  // building id
  int32_t LV{};  // level described, from 0; screens show one more
  Text name{};   // building name
  int32_t buildingType{};
  int32_t EffectType{};     // effect of the building at this level
  int32_t EffectValue{};    // size of the effect; its unit depends on the effect
  int32_t KeyBuildingID{};  // building that must stand first
  int32_t KeyBuildingLV{};  // level (counted from 0) that the key building needs; shown plus one
  int32_t ResourceC{};      // cost in the guild's resource C of reaching this level
  int32_t ResourceS{};      // cost in the guild's resource S of reaching this level
  int32_t money{};          // cost in the guild's money of reaching this level
  int32_t CDTime{};         // cool-down in minutes that reaching this level starts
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
  int32_t RewardID{};     // gift id
  int32_t RewardValue{};  // gift count
  Text Description{};
  Text gridName{};
  int64_t update_time{};  // change stamp
  int32_t XaxisSet{};     // horizontal map position
  int32_t YaxisSet{};     // vertical map position
};
RECORD(GPSDS, ID, Type, LatitudeMax, LongitudeMax, LatitudeMin, LongitudeMin, RewardType, RewardID,
       RewardValue, Description, gridName, update_time, XaxisSet, YaxisSet)
