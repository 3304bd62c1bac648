// What the leader of a side does for it when the battle begins.
#pragma once

#include "battle/combat/Skill.h"

class LeaderSkill : public Skill {
 protected:
  std::optional<SkillResult> Run(SkillParameters& hash) override { return ResultIfValid(hash, nullptr); }
  std::optional<bool> SubExecute(const SkillDSData& row, const SkillParameters& hash) override;
};
