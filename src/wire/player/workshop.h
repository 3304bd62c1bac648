// Enhancing and selling parts, weapons and pilots.
#pragma once

#include "wire/record.h"

struct DropItem;
struct PilotInstance;
struct RobotPartsInstance;
struct WeaponInstance;

// Raises a part or a weapon by a level.
struct RequestEnhacePartsOrWeapon {
  int64_t uid{};
  int32_t type{};
  uint8_t enhacneMode{};                   // 1 to pay for it
  std::vector<int64_t> materialUIDList{};  // instance ids of the materials consumed
  uint8_t upRankChoice{};                  // the rank option chosen on the preview, 1 to 3
};
RECORD(RequestEnhacePartsOrWeapon, uid, type, enhacneMode, materialUIDList, upRankChoice)

struct ResponseEnhacePartsOrWeapon {
  uint8_t success{};  // 1 when the enhancement succeeded, 0 when it failed
  Ptr<RobotPartsInstance> resultPart{};
  Ptr<WeaponInstance> resultWeapon{};           // the weapon after the attempt
  std::vector<int64_t> usedMaterialsUIDList{};  // ids of the consumed materials
};
RECORD(ResponseEnhacePartsOrWeapon, success, resultPart, resultWeapon, usedMaterialsUIDList)

// Feeds pilots to another one.
struct RequestEnhacePilot {
  int64_t UID{};                          // instance id of the pilot to enhance
  std::vector<int64_t> consumeUIDList{};  // instance ids of the pilots fed to it
};
RECORD(RequestEnhacePilot, UID, consumeUIDList)

struct ResponseEnhancePilot {
  Ptr<PilotInstance> result{};  // the enhanced pilot
  int32_t expGain{};
  uint8_t bonusType{};                   // 1 for a great result
  std::vector<int64_t> usedPilotsUID{};  // ids of the pilots consumed
  uint8_t upRankChoice{};
};
RECORD(ResponseEnhancePilot, result, expGain, bonusType, usedPilotsUID, upRankChoice)

struct RequestSellPartsOrWeapon {
  std::vector<int64_t> sellWeaponUIDList{};  // weapons to sell
  std::vector<int64_t> sellPartUIDList{};
};
RECORD(RequestSellPartsOrWeapon, sellWeaponUIDList, sellPartUIDList)

struct ResponseSellPartsOrWeapon {
  int32_t ResourcesCGain{};                  // resource C gained
  int32_t ResourcesSGain{};                  // resource S gained
  std::vector<int64_t> sellWeaponUIDList{};  // weapons sold
  std::vector<int64_t> sellPartUIDList{};
  List<DropItem> ItemGain{};  // items gained
};
RECORD(ResponseSellPartsOrWeapon, ResourcesCGain, ResourcesSGain, sellWeaponUIDList, sellPartUIDList,
       ItemGain)

struct ResponseSellPilot {
  int32_t moneyGain{};                 // money gained
  std::vector<int64_t> sellUIDList{};  // pilots sold
  List<DropItem> ItemGain{};           // items gained
};
RECORD(ResponseSellPilot, moneyGain, sellUIDList, ItemGain)

struct RequestSellPilot {
  std::vector<int64_t> sellUIDList{};  // the pilots to sell
};
RECORD(RequestSellPilot, sellUIDList)
