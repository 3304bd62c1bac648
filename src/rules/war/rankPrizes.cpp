// Prizes are rows of one table for all rankings and events. A threshold may have several rows.
#include "data/store/DataManager.h"
#include "data/store/PointCommon.h"
#include "rules/war/NationWarCommon.h"
#include "wire/master/events.h"

#include <algorithm>
#include <map>
#include <optional>
#include <tuple>

namespace {

// Gives nothing until the store is patched; the functions below then return an empty list or their
// default. Rows keep the order of the table.
List<EventReward> prizesOf(int32_t eventID, int32_t condType) {
  List<EventReward> prizes;
  const auto store = DataManager::instance();
  if (!store->DataPatched()) return prizes;
  for (const auto& prize : store->GetEventRewardList())
    if (prize->EventID == eventID && prize->CondType == condType) prizes.push_back(prize);
  return prizes;
}

}  // namespace

// The thresholds are not sorted: rows with 10, 1, 10 give 10, 1.
List<EventReward> NationWarCommon::selectDistinctRankRewardList(int32_t eventID, int32_t condType) {
  List<EventReward> thresholds;
  for (const auto& prize : prizesOf(eventID, condType))
    if (std::ranges::none_of(thresholds,
                             [&](const auto& kept) { return kept->CondValue == prize->CondValue; }))
      thresholds.push_back(prize);
  return thresholds;
}

// With thresholds 1, 3 and 10, the prize at 10 gets 3, and the prize at 1 gets `def`. Other rows
// at the prize's own threshold are passed over, since the comparison is strict.
int32_t NationWarCommon::getPreEvnetReward(const EventReward& prize, int32_t def) {
  std::optional<int32_t> before;
  for (const auto& other : prizesOf(prize.EventID, prize.CondType))
    if (other->CondValue < prize.CondValue)
      before = std::max(before.value_or(other->CondValue), other->CondValue);
  return before.value_or(def);
}

// The mirror of getPreEvnetReward: with 1, 3 and 10, the prize at 3 gets 10 and the one at 10 gets
// `def`.
int32_t NationWarCommon::getNextEvnetReward(const EventReward& prize, int32_t def) {
  std::optional<int32_t> after;
  for (const auto& other : prizesOf(prize.EventID, prize.CondType))
    if (other->CondValue > prize.CondValue)
      after = std::min(after.value_or(other->CondValue), other->CondValue);
  return after.value_or(def);
}

int32_t NationWarCommon::RankingTypeNPointOwnerType2EventRewardType(RankingType ranking, int32_t owner,
                                                                    int32_t country) {
  // This ranking pays the same for either nation and for none, so it is answered before the
  // lookup, whose keys all hold a nation.
  if (ranking == RankingType::StrongEnemyRank && owner == PointCommon::player) return StrongEnemy_Award;
  using Place = std::tuple<int32_t, RankingType, int32_t>;
  constexpr auto week = RankingType::WorldWarWeeklyRank, month = RankingType::WorldWarMonthlyRank;
  // Built at the first call and kept. The order within a key (nation, ranking, owner) must be the
  // same as in the find below: nation and owner are both plain integers, so swapping them would
  // still compile. Nation 0 has no entry and ends as 0.
  static const std::map<Place, EventRewardType> prizes{
      {{PKU, week, PointCommon::player}, WorldWar_PKU_Weekly_Individual},
      {{PKU, week, PointCommon::guild}, WorldWar_PKU_Weekly_Guild},
      {{PKU, month, PointCommon::player}, WorldWar_PKU_Monthly_Individual},
      {{PKU, month, PointCommon::guild}, WorldWar_PKU_Monthly_Guild},
      {{USH, week, PointCommon::player}, WorldWar_USH_Weekly_Individual},
      {{USH, week, PointCommon::guild}, WorldWar_USH_Weekly_Guild},
      {{USH, month, PointCommon::player}, WorldWar_USH_Monthly_Individual},
      {{USH, month, PointCommon::guild}, WorldWar_USH_Monthly_Guild}};
  const auto found = prizes.find({country, ranking, owner});
  return found == prizes.end() ? 0 : found->second;
}
