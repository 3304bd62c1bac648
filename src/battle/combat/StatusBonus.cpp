/*
 * Adds statuses one by one to running sums. A table of member pointers drives the plain numbers,
 * while two "|" lists of landforms and costs fill the map. Nothing is ever taken off here, so a
 * new total starts from Reset.
 */
#include "battle/combat/StatusBonus.h"

#include "battle/combat/statusFields.h"
#include "core/Debug.h"
#include "engine/text/numbers.h"
#include "engine/text/text.h"

#include <algorithm>

void StatusBonus::Update(const Status& s) {
  // The floor holds after each status, so order can matter: with a floor of 0, -5 then +3 gives 3,
  // but +3 then -5 gives 0.
  for (const StatusField& field : statusFields)
    if (field.sum) this->*field.sum = std::max(field.floor, this->*field.sum + s.*field.value);
  UpdateLandCost(s.LandID(), s.LandMoveConsume());
}

void StatusBonus::UpdateLandCost(const std::string& landID, const std::string& moveConsume) {
  if (landID.empty() && moveConsume.empty()) return;
  const auto lands = engine::split(landID, '|'), costs = engine::split(moveConsume, '|');
  // The lists pair up by position: "1|2" with "3|4" adds 3 to landform 1 and 4 to landform 2.
  if (lands.size() != costs.size()) return;
  for (size_t i = 0; i < lands.size(); ++i) {
    const auto land = engine::toNumber<int32_t>(lands[i]), cost = engine::toNumber<int32_t>(costs[i]);
    if (land && cost)
      landCost[*land] += *cost;
    else
      Debug::LogError("no land cost: ", lands[i], ", ", costs[i], "|", Debug::callStack);
  }
}
