// Tells how the battle is won and lost, and what earns a bonus, before the first unit acts.
#pragma once

#include "core/prelude.h"

#include <functional>

class BattleConditionPrompt {
 public:
  static void Open(
      std::function<void()> returnAction);  // under the battle's panels; calls back when it closes
};
