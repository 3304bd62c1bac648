/*
 * Forecasts what one attacker and one defender do to each other and reports it as HP changes.
 * Process fills in the numbers for one hit from the copied statuses, RecordDamage multiplies them
 * into totals, and BackupPredit keeps those totals as the forecast. They build on each other and
 * have to run in that order. generateStatusChange then sets the forecast beside the current
 * values.
 */
#include "battle/combat/FightSituation.h"

#include "battle/combat/BattleStepCommon.h"
#include "battle/units/Unit.h"
#include "battle/units/Weapon.h"
#include "wire/battle/battle.h"

void FightSituation::Process() {
  // Both bonuses and the attacker's weapon have to exist by now, as they are dereferenced without
  // a test.
  const StatusBonus &atkBonus = *atkStatus.statusBonus, &defBonus = *defStatus.statusBonus;
  const Weapon& weapon = *atk->GetWeapon(atkWeapon);
  atkTimes = GetAttackTime(&weapon);
  atkHitTimes = GetHitTime(&weapon);
  // A heal cannot miss or be critical. It returns before block and counter, whose fields keep
  // their values, 0 in a new situation.
  if (weapon.isHeal()) {
    atkHit = 100;
    atkDamage = CalcHeal(weapon, atkBonus);
    atkCri = 0;
    return;
  }
  atkHit = CalcHitRate(weapon, *atk, atkBonus, *def, defBonus);
  atkDamage = CalcDamage(weapon, *atk, atkBonus, *def, defBonus);
  atkCri = CalcCritical(*atk, atkBonus, *def, defBonus);
  // The roles cross here: the receiver blocks, so the attacker's blow fills defBlock and the
  // counter below fills atkBlock.
  const Block block = CalcBlock(*atk, *def, atkBonus, defBonus);
  defBlock = block.rate;
  defBlockValue = block.value;
  if (!defCounter) return;

  const Weapon& counter = *def->GetWeapon(defWeapon);
  defTimes = GetAttackTime(&counter);
  defHitTimes = GetHitTime(&counter);
  defHit = CalcHitRate(counter, *def, defBonus, *atk, atkBonus);
  defDamage = CalcDamage(counter, *def, defBonus, *atk, atkBonus);
  defCri = CalcCritical(*def, defBonus, *atk, atkBonus);
  const Block counterBlock = CalcBlock(*def, *atk, defBonus, atkBonus);
  atkBlock = counterBlock.rate;
  atkBlockValue = counterBlock.value;
}

// The total if every hit lands, without criticals or blocks: 120 damage, 2 times with 3 hits each,
// gives 720.
void FightSituation::RecordDamage() {
  atkFinalDamage = atkDamage * atkTimes * atkHitTimes;
  defFinalDamage = defDamage * defTimes * defHitTimes;
}

// Has to follow RecordDamage, whose totals it copies. Later changes to the final damage then leave
// the forecast as it was.
void FightSituation::BackupPredit() {
  atkPreditHit = atkHit;
  atkPreditDamage = atkFinalDamage;
  defPreditHit = defHit;
  defPreditDamage = defFinalDamage;
}

// isAtk names the side that acts, so the change applies to the other one. 250 damage gives -250, a
// heal of 250 gives 250, and a missing weapon counts as damage.
int32_t FightSituation::getRealHPChange(bool isAtk) const {
  const Ref<Weapon> weapon = isAtk ? atk->GetWeapon(atkWeapon) : def->GetWeapon(defWeapon);
  const int32_t damage = isAtk ? atkFinalDamage : defFinalDamage;
  return weapon && weapon->isHeal() ? damage : -damage;
}

// Each side's change tells what the other one does to it.
List<BattleStatusChange> FightSituation::generateStatusChange() const {
  List<BattleStatusChange> changes;
  if (def)
    changes.push_back(make<BattleStatusChange>({.battleUnitID = BattleStepCommon::ownRecordID(def->uid),
                                                .finalHpChanges = getRealHPChange(true),
                                                .preHitRate = atkPreditHit,
                                                .preDamage = atkPreditDamage,
                                                .finalHitRate = atkHit,
                                                .finalDamge = atkFinalDamage}));
  if (defCounter && atk)
    changes.push_back(make<BattleStatusChange>({.battleUnitID = BattleStepCommon::ownRecordID(atk->uid),
                                                .finalHpChanges = getRealHPChange(false),
                                                .preHitRate = defPreditHit,
                                                .preDamage = defPreditDamage,
                                                .finalHitRate = defHit,
                                                .finalDamge = defFinalDamage}));
  return changes;
}
