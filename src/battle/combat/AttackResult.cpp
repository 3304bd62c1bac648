/*
 * Turns a settled result into the record of what the unit went through. Hits of all shots are
 * joined in order: damage of 30 and 12 becomes hpChanges of -30 and -12, a heal the same without
 * the minus.
 */
#include "battle/combat/AttackResult.h"

#include "battle/combat/BattleStepCommon.h"
#include "wire/battle/battle.h"

Ptr<BattleStatusChange> AttackResult::generateStatusChange(int32_t battleUID) const {
  const int32_t sign = isHeal ? 1 : -1;
  auto change = make<BattleStatusChange>({.battleUnitID = BattleStepCommon::ownRecordID(battleUID),
                                          .finalHpChanges = sign * realDamage,
                                          .finalDamge = realDamage});
  for (const auto& shot : hits)
    for (const HitResult& hit : shot) {
      change->hpChanges.push_back(sign * hit.realDamage);
      change->hitFlags.push_back(hit.isCri);
    }
  return change;
}
