/*
 * Matches a row by NonBattleType alone; a CondNonBattle below 1 fits every type.
 */
#include "battle/combat/NonBattleSkill.h"

#include "wire/master/skills.h"

std::optional<bool> NonBattleSkill::SubExecute(const SkillDSData& row, const SkillParameters& hash) {
  return row.CondNonBattle < 1 || row.CondNonBattle == hash.NonBattleType;
}
