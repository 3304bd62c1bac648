// What the battle's surroundings do to each unit, of one side or of both.
#pragma once

#include "battle/combat/Skill.h"

class EnvironmentSkill : public Skill {
 protected:
  IUnit* ExtractOwner(const SkillParameters&) const override { return nullptr; }
  std::optional<SkillResult> Run(SkillParameters& hash) override;
  std::optional<bool> SubExecute(const SkillDSData& row, const SkillParameters& hash) override;
};
