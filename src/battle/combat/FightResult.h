// The results of one attacker and one defender.
#pragma once

#include "battle/combat/AttackResult.h"

class Unit;

struct FightResult {
  Ref<Unit> atk, def;
  Ptr<AttackResult> atkResult{};
  Ptr<AttackResult> defResult{};  // of the counter; null without one
};
