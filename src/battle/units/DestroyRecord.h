// How many enemies one of the player's units has destroyed in a battle.
#pragma once

#include "core/prelude.h"

struct DestroyRecord {
  int32_t unitUID{};
  int64_t pilotUID{};
  int32_t count{};
};
RECORD(DestroyRecord, unitUID, pilotUID, count)
