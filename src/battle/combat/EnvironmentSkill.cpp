/*
 * Applies a skill without an owner to the given target. Sides are therefore fixed: All_Friend
 * means the player's side, All_Enemy the enemy's, and other values admit both.
 */
#include "battle/combat/EnvironmentSkill.h"

#include "battle/units/IUnit.h"
#include "wire/master/skills.h"

using Common::Side;
using Common::SkillTarget;

std::optional<SkillResult> EnvironmentSkill::Run(SkillParameters& hash) {
  if (!hash.target) return std::nullopt;
  return ResultIfValid(hash, hash.target);
}

std::optional<bool> EnvironmentSkill::SubExecute(const SkillDSData& row, const SkillParameters& hash) {
  const Side side = hash.target->Get_side();
  if (row.ConditionTarget == SkillTarget::All_Friend) return side == Side::Player;
  return row.ConditionTarget != SkillTarget::All_Enemy || side == Side::Enemy;
}
