// Stack items and their use, making and locking things, gifts for visited places, and missions.
#pragma once

#include "wire/record.h"

struct PilotInstance;
struct RobotPartsInstance;
struct WeaponInstance;

// An owned stack item.
struct ItemInstance {
  int64_t UID{};          // instance id, unique per owned item
  int32_t ItemID{};       // the item's master-data id
  int64_t OwnerUID{};     // the owning account's UID
  int64_t Count{};        // how many the player holds
  int64_t ExpiredTime{};  // 0 for never
};
RECORD(ItemInstance, UID, ItemID, OwnerUID, Count, ExpiredTime)

struct ItemInsList {
  int64_t ownerUID{};                  // the account whose items these are
  List<ItemInstance> itemInsList{};    // new or changed instances
  std::vector<int64_t> deletedList{};  // UIDs of instances that no longer exist
};
RECORD(ItemInsList, ownerUID, itemInsList, deletedList)

// Makes parts or weapons from a blueprint.
struct RequestCreatePartsOrWeapon {
  int32_t bluePrintID{};  // the blueprint used, an ItemDSData and at once a PartCreateDS id
  uint8_t boxID{};        // 1 body, 2 lower body, 3 arms, 4 backpack; 0 any, and always for weapons
  int32_t count{};        // 1 unless the player chooses more; only with 1 he may choose a boxID
};
RECORD(RequestCreatePartsOrWeapon, bluePrintID, boxID, count)

struct ResponseCreatePartsOrWeapon {
  Ptr<RobotPartsInstance> resultPart{};
  Ptr<WeaponInstance> resultWeapon{};          // a weapon made; the workshop adds it to the store's weapons
  Ptr<ItemInstance> usedResultItemInstance{};  // the blueprint after the production
  List<RobotPartsInstance> resultPartList{};   // shown one by one, after the weapons
  List<WeaponInstance> resultWeaponList{};     // shown one by one, before the parts
};
RECORD(ResponseCreatePartsOrWeapon, resultPart, resultWeapon, usedResultItemInstance, resultPartList,
       resultWeaponList)

struct RequestItemUse {
  int32_t itemIndex{};  // id of the item in its table
  int32_t useCount{};   // how many to use; every screen of this client sends 1
};
RECORD(RequestItemUse, itemIndex, useCount)

struct ResponseItemUse {
  int32_t result{};         // 0 is success
  int32_t consumedCount{};  // how many were used
};
RECORD(ResponseItemUse, result, consumedCount)

struct RequestSellItem {
  int32_t itemID{};  // in its table
  int32_t count{};   // how many to sell, chosen by the player from 1 up to the Count held
};
RECORD(RequestSellItem, itemID, count)

struct ResponseSellItem {
  int32_t moneyGain{};          // money received
  Ptr<ItemInstance> itemIns{};  // the item's instance after the sale
};
RECORD(ResponseSellItem, moneyGain, itemIns)

// Locks or unlocks the one thing it holds, which already has the wanted flag.
struct RequestLockCard {
  Ptr<RobotPartsInstance> robotPartsIns{};
  Ptr<WeaponInstance> weaponIns{};  // the weapon whose lock changes
  Ptr<PilotInstance> pilotIns{};    // the pilot whose lock changes
};
RECORD(RequestLockCard, robotPartsIns, weaponIns, pilotIns)

struct ResponseLockCard {
  Ptr<RobotPartsInstance> robotPartsIns{};
  Ptr<WeaponInstance> weaponIns{};  // the weapon as the server now holds it
  Ptr<PilotInstance> pilotIns{};    // the pilot as the server now holds it
};
RECORD(ResponseLockCard, robotPartsIns, weaponIns, pilotIns)

// Checks in at a place.
struct RequestGPSGift {
  float Latitude{};   // the device's last location fix, degrees
  float Longitude{};  // the device's last location fix, degrees
  int32_t type{};
};
RECORD(RequestGPSGift, Latitude, Longitude, type)

struct ResponseGPSGift {
  int32_t resultCode{};        // 0 a gift, 1 none, 2 nothing to show
  int32_t resultLocationID{};  // the check-in location
  int32_t RewardType{};        // kind of reward
  int32_t RewardID{};          // id of the reward within its kind
  int32_t RewardValue{};       // amount
};
RECORD(ResponseGPSGift, resultCode, resultLocationID, RewardType, RewardID, RewardValue)

// How far the player is in one mission, or with one kind of condition.
struct MissionRecord {
  int64_t UID{};          // progress record id
  int32_t condType{};     // what is counted, as a mission's CondType
  int64_t ownerUID{};     // the owning account's UID
  int32_t count{};        // progress value so far
  int32_t missionID{};    // 0: counts for every mission of Type 1 with the same CondType
  int64_t expiredTime{};  // when the progress expires; 0 = never
};
RECORD(MissionRecord, UID, condType, ownerUID, count, missionID, expiredTime)

struct MissionRecordList {
  int64_t ownerUID{};                                  // the account
  List<MissionRecord> recordList{};                    // new or changed progress records
  std::vector<int64_t> deletedList{};                  // UIDs of records that no longer exist
  List<MissionRecord> recordListExpiredByMissionID{};  // merged after the others
};
RECORD(MissionRecordList, ownerUID, recordList, deletedList, recordListExpiredByMissionID)

// Claims the reward of a finished mission.
struct RequestMissionGift {
  int32_t ID{};  // id of the finished mission whose reward is claimed
};
RECORD(RequestMissionGift, ID)

struct ResponseMissionGift {
  int32_t resultCode{};   // 0 is success
  int32_t MissionID{};    // the mission concerned
  int32_t RewardType{};   // kind of reward
  int32_t RewardID{};     // id within the kind
  int32_t RewardValue{};  // amount
};
RECORD(ResponseMissionGift, resultCode, MissionID, RewardType, RewardID, RewardValue)

// Nothing sends it.
struct RequestChangeTeamName {
  Text name{};
};
RECORD(RequestChangeTeamName, name)
