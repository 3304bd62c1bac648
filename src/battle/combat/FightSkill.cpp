/*
 * Decides whether a skill fires at a given moment of a fight and for which unit its result is
 * made. SubExecute judges one row against the skill's own unit, its opponent or a group, and
 * CheckTime compares the moment with the one the row asks for. Run turns the verdict into a
 * result.
 */
#include "battle/combat/FightSkill.h"

#include "battle/flow/BattleCommon.h"
#include "battle/units/IUnit.h"
#include "battle/units/Weapon.h"
#include "core/Debug.h"
#include "wire/master/skills.h"

#include <algorithm>

using Common::SkillTarget;

std::optional<SkillResult> FightSkill::Run(SkillParameters& hash) {
  // With ignoreCondition set, LoopExecute is not called at all.
  const bool fires = hash.ignoreCondition || LoopExecute(hash);
  if (id() == traceSkill) Debug::Log("skill ", traceSkill, fires ? " fires" : " does not fire");
  if (!fires) return std::nullopt;
  // The last row alone names the receiver, so srcDatas must not be empty. Other targets than these
  // two pass null.
  const int32_t target = srcDatas.back()->StatusTarget;
  return GetResult(target == SkillTarget::Self     ? hash.self
                   : target == SkillTarget::Target ? hash.target
                                                   : nullptr);
}

std::optional<bool> FightSkill::SubExecute(const SkillDSData& row, const SkillParameters& hash) {
  const int32_t bonusRate = ExtractBonusRate(hash);
  const auto fits = [&](IUnit* unit, const Ref<Weapon>& weapon) {
    return CheckUnitValid(row, *unit, hash.attackResult, bonusRate) && CheckWeaponValid(row, weapon.get());
  };
  const bool isSelf = row.ConditionTarget == SkillTarget::Self;
  // For a group, one fitting unit is enough. Each is judged with its current weapon, not the one
  // in hash, and CheckTime is not asked.
  if (!isSelf && row.ConditionTarget != SkillTarget::Target)
    return std::ranges::any_of(GetTargets(row.ConditionTarget, hash.target),
                               [&](IUnit* unit) { return fits(unit, unit->GetCurWeapon()); });
  IUnit* unit = isSelf ? hash.self : hash.target;
  const Ref<Weapon>& weapon = isSelf ? hash.selfWeapon : hash.targetWeapon;
  if (!unit || !weapon) return std::nullopt;
  return fits(unit, weapon) && CheckTime(row, hash, isSelf);  // in this order: at the wrong time it draws too
}

bool FightSkill::CheckTime(const SkillDSData& row, const SkillParameters& hash, bool isSelf) const {
  const Ref<Weapon>& attacking = hash.isAttacker ? hash.selfWeapon : hash.targetWeapon;
  const int32_t asked =
      BattleCommon::covertTypeToMask(row.ConditionTime, row.ConditionBattleTime, row.ConditionHealTime);
  // The first argument is true when the judged unit is the one attacking: self as attacker, or the
  // target while self defends. One shared bit is enough.
  return (asked & BattleCommon::convertSituation2Mask(isSelf == hash.isAttacker,
                                                      attacking && attacking->isHeal())) != 0;
}
