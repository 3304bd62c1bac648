// A skill that its unit has from the start, or as long as it stands on its tile.
#pragma once

#include "battle/combat/Skill.h"

class PassiveSkill : public Skill {
 protected:
  std::optional<SkillResult> Run(SkillParameters& hash) override { return ResultIfValid(hash, nullptr); }
  std::optional<bool> SubExecute(const SkillDSData& row, const SkillParameters& hash) override;
};
