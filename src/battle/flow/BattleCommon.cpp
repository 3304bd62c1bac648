/*
 * Works out in which moments of a fight a skill or status applies, and which conditions win or
 * lose a quest. A row's time columns become a mask of the moments it asks for, a unit's part in
 * the fight becomes a mask of the same bits, and a status applies when the two share a bit.
 * Nothing is stored between calls, so they may come in any order.
 */
#include "battle/flow/BattleCommon.h"

#include "battle/combat/Status.h"
#include "battle/sync/BattleTimeTypeAnalyseReport.h"
#include "core/Common.h"

#include <algorithm>
#include <cmath>

namespace {

enum Situation : int32_t { heals = 1, isHealed = 2, attacks = 4, isAttacked = 8 };

// Gives a copy of the row, so that erasing from the lose list later leaves the shared table as it
// is.
BattleCommon::WinLoseConditions conditions(
    const std::map<int32_t, std::vector<Common::UWinLoseCondition>>& table, int32_t code) {
  const auto row = table.find(code);
  return row == table.end() ? BattleCommon::WinLoseConditions() : row->second;
}

}  // namespace

Pair<BattleCommon::WinLoseConditions, BattleCommon::WinLoseConditions> BattleCommon::GetWinLoseConditionMask(
    int32_t WinCondition, int32_t LoseCondition) {
  auto win = conditions(Common::WinConditionToUWinLoseCondition, WinCondition);
  auto lose = conditions(Common::LoseConditionToUWinLoseCondition, LoseCondition);
  // What wins the battle cannot lose it.
  std::erase_if(lose, [&](auto id) { return std::find(win.begin(), win.end(), id) != win.end(); });
  return {std::move(win), std::move(lose)};
}

int32_t BattleCommon::covertTypeToMask(int32_t ConditionTime, int32_t timeBattle, int32_t timeHeal) {
  if (ConditionTime == Common::SkillTime2TimeTypeBattleHeal) return covertTypeToMaskBH(timeBattle, timeHeal);
  // From 100 on, the last two digits hold the bits: 121 gives 21, whose digit 1 becomes heals and
  // whose digit 2, shifted by two, becomes isAttacked, so 9 in all.
  if (ConditionTime >= 100) return BitWiseConverse(ConditionTime % 100, 10, 2);
  // The -1 has all bits set and so matches whatever the unit does in the fight, but not a unit
  // outside it, whose mask is 0.
  static constexpr int32_t masks[]{-1, attacks, isAttacked, heals, isHealed};  // by Common::SkillTime
  return ConditionTime >= 0 && ConditionTime < 5 ? masks[ConditionTime] : 0;
}

// The bits of Common::TimeTypeBattleHeal are those of the two groups: active, then passive.
int32_t BattleCommon::covertTypeToMaskBH(int32_t timeBattle, int32_t timeHeal) {
  // 3 sets both bits of a group, and numbers outside 0 to 3 count as none. Battle 1 with heal 2
  // gives 4 + 2 = 6: attacks or is healed.
  auto bits = [](int32_t type) { return type >= 0 && type <= 3 ? type : 0; };
  return bits(timeBattle) * attacks + bits(timeHeal) * heals;
}

int32_t BattleCommon::BitWiseConverse(int32_t val, int32_t Base, int32_t bitSize) {
  int32_t result = 0;
  for (int32_t shift = 0; val != 0; val /= Base, shift += bitSize)
    result |= (val % Base & ((1 << bitSize) - 1)) << (shift & 31);
  return result;
}

int32_t BattleCommon::BaseShift(int32_t val, int32_t Base, int32_t pos) {
  // The cast drops the fraction: 1234 with base 10 and position 2 gives 12.
  return static_cast<int32_t>(val / std::pow(Base, pos));
}

int32_t BattleCommon::convertSituation2Mask(bool isAttacker, bool isDefener, bool isAtkWeaponHeal,
                                            bool isDefAtkWeaponHeal) {
  // The two halves use different bits, so a unit may be on both sides: healing while struck by a
  // plain weapon gives 1 + 8 = 9.
  return (isAttacker ? isAtkWeaponHeal ? heals : attacks : 0) +
         (isDefener ? isDefAtkWeaponHeal ? isHealed : isAttacked : 0);
}

int32_t BattleCommon::convertSituation2Mask(bool isAttacker, bool isAtkWeaponHeal) {
  return convertSituation2Mask(isAttacker, !isAttacker, isAtkWeaponHeal, isAtkWeaponHeal);
}

bool BattleCommon::StatusFight_Many_BaseVerify(const Status& s, const BattleTimeTypeAnalyseReport& report) {
  return StatusFight_Many_BaseVerify(s, report.isAtked, report.isDefed, report.isAtkWeaponHeal,
                                     report.isDefAtkWeaponHeal);
}

bool BattleCommon::StatusFight_Many_BaseVerify(const Status& s, bool isAttacker, bool isDefener,
                                               bool isAtkWeaponHeal, bool isDefAtkWeaponHeal) {
  const int32_t asked = covertTypeToMask(s.TimeType(), s.TimeTypeBattle(), s.TimeTypeHeal());
  const int32_t given = convertSituation2Mask(isAttacker, isDefener, isAtkWeaponHeal, isDefAtkWeaponHeal);
  // A row that asks for no moment applies only to a unit that takes no part in the fight.
  return (asked & given) != 0 || (asked == 0 && given == 0);
}
