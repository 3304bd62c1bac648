/*
 * Turns a number of teams into a centred row of units, made once and afterwards only shown, hidden
 * and moved.
 */
#include "war/battlefield/map/BFFightingCorps.h"

#include "rules/war/NationWarCommon.h"
#include "war/battlefield/map/BFFightingUnit.h"
#include "war/battlefield/map/made.h"

#include <algorithm>

COMPONENT(BFFightingCorps, isPKU)

int32_t BFFightingCorps::GetUnitNum(int32_t teamNum) {
  // Rounds up, so one team already shows a unit: 1 to 10 give one, 11 gives two, up to
  // MAX_UNIT_NUM.
  return std::clamp((teamNum + 9) / 10, 0, MAX_UNIT_NUM);
}

void BFFightingCorps::Setup(int32_t teamNum) {
  const int32_t count = GetUnitNum(teamNum);
  // Nothing is made until there is a first team to show.
  if (units.empty() && count == 0) return;
  while (units.size() < MAX_UNIT_NUM) {
    units.push_back(makeOn<BFFightingUnit>(object()));
    units.back()->Setup(isPKU ? NationWarCommon::PKU : NationWarCommon::USH);
  }
  constexpr float UNIT_INTERVAL_X = 0.5f;
  for (int32_t i = 0; i < MAX_UNIT_NUM; ++i) {
    Object& unit = units[static_cast<size_t>(i)]->object();
    unit.setActive(i < count);
    // Three units stand at -0.5, 0 and 0.5.
    unit.setLocalPosition(
        {(static_cast<float>(i) - static_cast<float>(count - 1) / 2) * UNIT_INTERVAL_X, 0, 0});
  }
}
