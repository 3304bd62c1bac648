#include "wire/battle/battle.h"
#include "wire/player/quests.h"

// clang-format off
#include "engine/fields/defineRecords.h"  // makes the tables of the records in the next header
#include "battle/sync/BattleRecord.h"
// clang-format on

List<BattleUnitRecord> BattleRecord::GetUnits() const {
  List<BattleUnitRecord> all;
  for (const auto* list : {&units, &retreatUnits})
    for (const auto& unit : *list) all.push_back(unit);
  for (const auto& joining : reinforcements)
    all.push_back(make<BattleUnitRecord>({.UID = joining->UID,
                                          .gridX = joining->gridX,
                                          .gridY = joining->gridY,
                                          .dirY = static_cast<float>(joining->direction) * 90}));
  return all;
}
