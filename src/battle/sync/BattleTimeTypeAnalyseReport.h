// What one unit did, and had done to it, in one step of a battle. Statuses that last for fights count by it.
#pragma once

#include <cstdint>

struct BattleStepData;

struct BattleTimeTypeAnalyseReport {
  bool isAtked = false;             // it hit another unit
  bool isDefed = false;             // it was hit
  bool isAtkWeaponHeal = false;     // its own weapon heals
  bool isDefAtkWeaponHeal = false;  // one that it was hit with does

  static BattleTimeTypeAnalyseReport GetByBattleStepData(const BattleStepData* step, int32_t unitIdx);
};
