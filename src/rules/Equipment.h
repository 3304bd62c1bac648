// Parts and weapons as one: what lists, prices and the workshop need to know of either.
//
//   if (const auto target = equipment(isPart, uid)) writeOn(NameLabel, target->Name);
#pragma once

#include "wire/record.h"

#include <algorithm>
#include <array>
#include <optional>

struct PartUpLvDS;
struct RobotPartsDSData;
struct RobotPartsInstance;
struct WeaponDSData;
struct WeaponInstance;

struct Equipment {
  static constexpr int32_t highestLevel = 11;  // from here on it can only become something else

  bool isPart = true;
  bool isLocked = false;
  bool isCore = false;  // serves for rank-ups alone: no robot carries it
  int64_t UID = 0;      // 0: nobody's, a master row alone
  int32_t ID = 0;       // of the master row
  int32_t LV = 1;
  int32_t Place = 0;  // of a part: Common::RobotPart
  int32_t Rare = 0, Reform = 0, UpLVCostID = 0, SellItemCount = 0;
  int32_t AdditionalPartID = 0;         // the part that a weapon brings, 0 for none
  std::array<int32_t, 3> rankUps = {};  // what it can become, 0 for nothing
  Text Name, PINID;

  explicit Equipment(const RobotPartsDSData& row);
  explicit Equipment(const WeaponDSData& row);

  bool isAtCap() const { return LV >= highestLevel; }
  bool canRankUp() const {
    return std::ranges::any_of(rankUps, [](int32_t id) { return id != 0; });
  }
};

// The player's own; none without instance or row.
std::optional<Equipment> equipment(bool isPart, int64_t uid);
std::optional<Equipment> equipment(const RobotPartsInstance& part);
std::optional<Equipment> equipment(const WeaponInstance& weapon);
// By the master row's id, at level 1.
std::optional<Equipment> equipmentRow(bool isPart, int32_t id);
