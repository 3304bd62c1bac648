/*
 * Tests the owner and its weapons; without an owner the answer is nullopt, not false.
 */
#include "battle/combat/PassiveSkill.h"

std::optional<bool> PassiveSkill::SubExecute(const SkillDSData& row, const SkillParameters& hash) {
  if (!owner) return std::nullopt;
  return CheckUnitValid(row, *owner, nullptr, ExtractBonusRate(hash)) && CheckWeaponsValid(row, *owner);
}
