// Rules of battles that need no running one: what ends a quest, and in which moments of a fight a skill or
// status applies.
//
// Such a moment is a mask of four bits: 1 heals, 2 is healed, 4 attacks, 8 is attacked.
#pragma once

#include "core/containers/Pair.h"
#include "core/enumerations.h"

#include <cstdint>
#include <vector>

class Status;
struct BattleTimeTypeAnalyseReport;

class BattleCommon {
 public:
  using WinLoseConditions = std::vector<Common::UWinLoseCondition>;
  // What wins and what loses. A code without conditions gives none.
  static Pair<WinLoseConditions, WinLoseConditions> GetWinLoseConditionMask(int32_t WinCondition,
                                                                            int32_t LoseCondition);

  // The moments that a row asks for.
  static int32_t covertTypeToMask(int32_t ConditionTime, int32_t timeBattle, int32_t timeHeal);
  static int32_t covertTypeToMaskBH(int32_t timeBattle, int32_t timeHeal);
  static int32_t BitWiseConverse(int32_t val, int32_t Base,
                                 int32_t bitSize);  // a group of bits for each digit
  static int32_t BaseShift(int32_t val, int32_t Base, int32_t pos);

  // The moment that a unit is in.
  static int32_t convertSituation2Mask(bool isAttacker, bool isDefener, bool isAtkWeaponHeal,
                                       bool isDefAtkWeaponHeal);
  static int32_t convertSituation2Mask(bool isAttacker, bool isAtkWeaponHeal);

  static bool StatusFight_Many_BaseVerify(const Status& s, const BattleTimeTypeAnalyseReport& report);
  static bool StatusFight_Many_BaseVerify(const Status& s, bool isAttacker, bool isDefener,
                                          bool isAtkWeaponHeal, bool isDefAtkWeaponHeal);
};
