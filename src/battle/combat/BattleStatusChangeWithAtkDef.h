// A recorded change of a unit, with the ids of the unit that caused it and of the one that it belongs to.
#pragma once

#include "core/prelude.h"

struct BattleStatusChange;

struct BattleStatusChangeWithAtkDef {
  int32_t atk, def;
  Ptr<BattleStatusChange> change;
};
