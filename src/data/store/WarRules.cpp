/*
 * Works out the state of the war and the player's part in it from the store's rows, afresh at
 * every call.
 */
#include "data/store/WarRules.h"

#include "data/store/DataManager.h"
#include "wire/battle/war.h"

#include <algorithm>

int32_t WarRules::getNowWarStageListStatus(int32_t stageType) {
  auto stage = DataManager::instance()->GetWarStageList().first(&WarStage::ID, stageType);
  return stage ? stage->status : 0;
}

int32_t WarRules::getNowSelectWarriorType() {
  engine::DateTime now = ServerClock::utcNow();
  int32_t type = none;
  for (const auto& part : DataManager::instance()->GetWarParticipantList()) {
    if (ServerClock::instant(part->expiryDate) <= now) continue;
    if (part->warriorType != none && part->warriorType != ExpeditionWarrior) return part->warriorType;
    // Only none and ExpeditionWarrior get this far, so an expedition outranks none but never a
    // stronghold booking.
    type = std::max(type, part->warriorType);
  }
  return type;
}

bool WarRules::isYourStrongHoldWarHappening() {
  const int32_t warrior = getNowSelectWarriorType();
  // Warrior 3 matches status 2, the second session. Without the range check an expedition warrior,
  // 1 - 1 = 0, would match None.
  return warrior >= firstStrongHoldWarrior && warrior <= thirdStrongHoldWarrior &&
         getNowStrongHoldStatus() == static_cast<StrongHoldWarStage>(warrior - 1);
}
