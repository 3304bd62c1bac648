/*
 * Sums up what one unit did and suffered in a battle step, from the step's pairs of hitter and hit
 * and the weapons used.
 */
#include "battle/sync/BattleTimeTypeAnalyseReport.h"

#include "battle/combat/BattleStepCommon.h"
#include "core/enumerations.h"
#include "wire/master/parts.h"

BattleTimeTypeAnalyseReport BattleTimeTypeAnalyseReport::GetByBattleStepData(const BattleStepData* step,
                                                                             int32_t unitIdx) {
  BattleTimeTypeAnalyseReport report;
  if (!step) return report;
  const auto heals = [&](int32_t unit) {
    const auto weapon = BattleStepCommon::getWeaponDSInStep(*step, unit);
    return weapon && weapon->Type03 == Common::DamageType::Heal;
  };
  report.isAtkWeaponHeal = heals(unitIdx);
  for (const auto& [hitter, hit] : BattleStepCommon::getAllAtkDefPairInStep(*step)) {
    report.isAtked |= hitter == unitIdx;
    if (hit != unitIdx) continue;
    report.isDefed = true;
    // One healing hitter is enough: a later hitter with another weapon leaves the flag set.
    report.isDefAtkWeaponHeal |= heals(hitter);
  }
  return report;
}
