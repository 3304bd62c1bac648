/*
 * Writes the requirements of a normal expedition as four lines: leader level, team power and two
 * conditions on the units. Each line is paired with its reason bit, so reasons of 9, which is 1 +
 * 8, mark the first two as failed.
 */
#include "war/nation/ExpedNorDetail.h"

#include "core/containers/Value.h"
#include "core/texts/Localize.h"
#include "war/nation/ExpeditionCommon.h"
#include "wire/master/expeditions.h"

std::string ExpedNorDetail::getReqStr(int32_t reasons, const ExpeditionDS& row) {
  // A minimum of 0 takes the text without a number.
  const auto least = [](int32_t value, const char* key, const char* none) {
    return value != 0 ? Localize::Get(key, value) : Localize::Get(none);
  };
  // The type selects the text: type 2 gives the key [ExpD_Cond0002_Value], filled with value and
  // count.
  const auto condition = [&](int32_t type, int32_t value, int32_t count) {
    return Localize::Get_Ex(Value(make(row)), engine::formatText("[ExpD_Cond{0:0000}_Value]", type),
                            {value, count});
  };
  const std::pair<int32_t, std::string> lines[]{
      {ExpeditionCommon::PilotLV, least(row.CondLeaderLV, "[20735]", "[20734]")},
      {ExpeditionCommon::TeamPower, least(row.TeamTotalPoint, "[20738]", "[20737]")},
      {ExpeditionCommon::Cond1, condition(row.Cond01Type, row.Cond01Value, row.Cond01count)},
      {ExpeditionCommon::Cond2, condition(row.Cond02Type, row.Cond02Value, row.Cond02count)}};
  std::string text;
  for (const auto& [reason, line] : lines)
    text += (reasons & reason ? Localize::Get("[20739]", line) : line) + "\n";
  return text;
}
