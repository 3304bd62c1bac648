// Keeps harmful statuses off its unit. Its answer is `SkillResult::isProtected` alone.
#pragma once

#include "battle/combat/FightSkill.h"

class ProtectSkill : public FightSkill {
 protected:
  std::optional<SkillResult> Run(SkillParameters& hash) override;
  bool CheckTime(const SkillDSData&, const SkillParameters&, bool) const override { return true; }
};
