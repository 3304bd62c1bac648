// One hit of an attack or heal.
#pragma once

#include <cstdint>

struct HitResult {
  bool isCri = false;
  bool isMiss = false;
  int32_t damage = 0;      // before the block
  int32_t realDamage = 0;  // what reaches the unit; of a heal, what it gives
};
