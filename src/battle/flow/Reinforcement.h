// A unit that joins the battle in a later turn.
#pragma once

#include "core/prelude.h"

class Unit;

struct Reinforcement {
  int32_t gridX = 0, gridY = 0;
  int32_t direction = 0;  // quarter turns
  Ref<Unit> unit;         // ready and hidden
  std::vector<int32_t> specialStatusID;
};
