// The scene in which a quest's result is shown.
#pragma once

#include <cstdint>

class ResultMain {
 public:
  // Of the last battle, for the page of a cleared quest.
  static inline int32_t usedTurnNum = 0;
  static inline int32_t retreatNum = 0;  // the player's units that it lost
};
