// A skill that lies on the tiles around the unit that carries it, and works on each unit that stands there.
#pragma once

#include "battle/combat/Skill.h"

class EnchantmentSkill : public Skill, public engine::Tracked {
 public:
  Ref<Unit> carrier;  // set by the unit that has the skill
};
