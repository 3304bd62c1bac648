// A skill that fires in a fight or after one. Its type says at which moment.
#pragma once

#include "battle/combat/Skill.h"

class FightSkill : public Skill {
 public:
  static inline int32_t traceSkill = 1310223;  // for developers: whose outcome is logged

 protected:
  std::optional<SkillResult> Run(SkillParameters& hash) override;
  std::optional<bool> SubExecute(const SkillDSData& row, const SkillParameters& hash) override;
  // Whether that side is in the moment that the row asks for: attacks, is healed and so on.
  virtual bool CheckTime(const SkillDSData& row, const SkillParameters& hash, bool isSelf) const;
};
