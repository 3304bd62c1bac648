#include "battle/combat/LeaderSkill.h"

#include "battle/units/IUnit.h"
#include "battle/units/Weapon.h"
#include "wire/master/skills.h"

// All of them are asked, also after one that fails, so that each takes its draw.
std::optional<bool> LeaderSkill::SubExecute(const SkillDSData& row, const SkillParameters& hash) {
  bool isValid = true;
  for (IUnit* unit : GetTargets(row.ConditionTarget, nullptr))
    isValid &= CheckUnitValid(row, *unit, nullptr, ExtractBonusRate(hash)) &&
               CheckWeaponValid(row, unit->GetCurWeapon().get());
  return isValid;
}
