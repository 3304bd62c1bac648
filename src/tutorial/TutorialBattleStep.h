// The lesson that is laid over a battle while the player learns to fight.
//
// So far no battle has one, and so there is no instance.
#pragma once

#include "core/prelude.h"

struct TutorialBattleStep : engine::Tracked {
  static inline Ref<TutorialBattleStep> instance;
  int32_t aiTargetNode = -1;  // the tile to which enemies go; -1: they stay
};
