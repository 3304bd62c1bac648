/*
 * Reads one report of a normal expedition from JSON, with 0 or false for an absent value and no
 * entries where PilotEXP is not an object or dropItems is not an array.
 */
#include "war/expeditions/FinishExpeditionReport.h"

#include "engine/text/numbers.h"
#include "wire/battle/battle.h"

FinishExpeditionReport FinishExpeditionReport::from(const engine::Json& json) {
  FinishExpeditionReport report{.expeditionID = json.get("expeditionID", 0),
                                .TeamID = json.get("TeamID", 0),
                                .BasicMoney = json.get("BasicMoney", 0),
                                .RewardReC = json.get("RewardReC", 0),
                                .RewardReS = json.get("RewardReS", 0)};
  // The pilots are keys of the object and so come as text. A key that can't be read as a number is
  // entered under pilot 0.
  if (const auto gains = json.find("PilotEXP"); gains && gains->isObject())
    for (const auto& [pilot, gain] : gains->members())
      report.PilotEXP[engine::toNumber<int64_t>(pilot).value_or(0)] = gain.asInt();
  if (const auto items = json.find("dropItems"); items && items->isArray())
    for (const engine::Json& item : items->items())
      report.dropItems.push_back(make<DropItem>({.dropItemID = item.get("dropItemID", 0),
                                                 .dropItemType = item.get("dropItemType", int16_t{0}),
                                                 .dropCount = item.get("dropCount", 0),
                                                 .newFound = item.get("newFound", false)}));
  return report;
}
