// Prizes are rows of one table for all rankings and events. A threshold may have several rows.
#include "data/store/DataManager.h"
#include "war/nation/NationWarCommon.h"
#include "wire/master/events.h"

#include <algorithm>

namespace {

// Keeps the table's order. Until the data is patched the list is empty, so the callers then return
// no thresholds or the default.
List<EventReward> prizesOf(int32_t eventID, int32_t condType) {
  List<EventReward> prizes;
  const auto store = DataManager::instance();
  if (!store->DataPatched()) return prizes;
  for (const auto& prize : store->GetEventRewardList())
    if (prize->EventID == eventID && prize->CondType == condType) prizes.push_back(prize);
  return prizes;
}

}  // namespace

// The first row of each `CondValue` stands for its threshold: rows with 1, 1 and 3 give two
// entries.
List<EventReward> NationWarCommon::selectDistinctRankRewardList(int32_t eventID, int32_t condType) {
  List<EventReward> thresholds;
  for (const auto& prize : prizesOf(eventID, condType))
    if (std::ranges::none_of(thresholds,
                             [&](const auto& kept) { return kept->CondValue == prize->CondValue; }))
      thresholds.push_back(prize);
  return thresholds;
}

// Finds the closest threshold below this one: with 1, 3 and 10, the prize at 10 gives 3 and the
// prize at 1 gives `def`. `found` keeps the default out of the comparison, so a large `def` cannot
// win over a real threshold.
int32_t NationWarCommon::getPreEvnetReward(const EventReward& prize, int32_t def) {
  int32_t before = def;
  bool found = false;
  for (const auto& other : prizesOf(prize.EventID, prize.CondType))
    if (other->CondValue < prize.CondValue && (!found || other->CondValue > before)) {
      before = other->CondValue;
      found = true;
    }
  return before;
}
