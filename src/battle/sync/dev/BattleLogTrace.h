// For developers: says what the battle's classes write to the log. A developer adds it to a scene and sets
// its numbers; -1 is nobody.
#pragma once

#include "core/prelude.h"

class BattleLogTrace : public Component {
 public:
  int32_t AITraceUnit = -1, TraceSkill = -1, WeaponTraceX = -1, WeaponTraceY = -1, SyncBattleHPTrace = -1,
          MovementAreaTraceUnitID = -1;

  void onStep() override;
};
