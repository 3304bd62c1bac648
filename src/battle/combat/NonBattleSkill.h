// Raises what a team earns outside battles. It belongs to nobody on the map.
#pragma once

#include "battle/combat/Skill.h"

class NonBattleSkill : public Skill {
 protected:
  IUnit* ExtractOwner(const SkillParameters&) const override { return nullptr; }
  std::optional<SkillResult> Run(SkillParameters& hash) override { return ResultIfValid(hash, nullptr); }
  std::optional<bool> SubExecute(const SkillDSData& row, const SkillParameters& hash) override;
};
