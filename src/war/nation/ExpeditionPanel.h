// The screen from which teams are sent on expeditions.
#pragma once

#include <cstdint>
#include <vector>

class ExpeditionPanel {
 public:
  static inline std::vector<int32_t> cachedCost;  // of the chosen war expedition, for team 1 and on
};
