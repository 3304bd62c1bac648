// One of a quest's bonus goals, and whether it is met.
#pragma once

#include "core/enumerations.h"

struct BattleBonus {
  Common::BattleBonusType type;
  int32_t value;
  bool isCompleted;   // in an earlier battle
  bool beforeBattle;  // judged before the first turn, all others at the victory
  bool isValid = isCompleted;
  bool isValidThisBattle = false;
};
