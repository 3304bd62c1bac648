#include "wire/battle/battle.h"
#include "wire/player/quests.h"

// clang-format off
#include "engine/fields/defineRecords.h"  // makes the tables of the records in the next header
#include "battle/sync/BattleRecord.h"
// clang-format on

List<BattleUnitRecord> BattleRecord::GetUnits() const { return {}; }
