// One action in the order of a turn.
#pragma once

#include "core/prelude.h"

struct ActionOrder {
  Text key{};  // the unit's uid, "_" and the action's number in the turn, from 0
  int32_t unitUID{};
  int32_t speed{};  // higher ones act earlier
  int32_t index{};  // in the unit's list of action speeds
};
RECORD(ActionOrder, key, unitUID, speed, index)
