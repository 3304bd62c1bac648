/*
 * Rank prizes name only the last rank they are paid for, and the rules work out where each bracket
 * begins from the prize before it. The test fills the reward table out of order, with a duplicate
 * and rows that must be left out, then reads the distinct brackets and the neighbours of single
 * prizes. The table counts only once the server's reply has been noted.
 */
#include "rules/war/NationWarCommon.h"
#include "tests/data/store/StoreTest.h"
#include "wire/master/DSStuff.h"
#include "wire/master/events.h"

namespace {

// Several prizes of one bracket, prizes of another event, and one for points instead of ranks.
TEST_F(StoreTest, RanksArePaidInBrackets) {
  constexpr int32_t arena = NationWarCommon::PVP_Award, rank = NationWarCommon::Rank;
  const auto data = make<DSStuff>();
  for (const auto& [event, condition, value] :
       std::vector<std::array<int32_t, 3>>{{arena, rank, 10},
                                           {arena, rank, 1},
                                           {arena, rank, 10},
                                           {NationWarCommon::StrongEnemy_Award, rank, 5},
                                           {arena, NationWarCommon::Point, 7},
                                           {arena, rank, 3}}) {
    // UIDs run from 1 in the order of the rows, so the expected brackets can name them.
    const auto id = static_cast<int64_t>(data->eventRewardList.size() + 1);
    data->eventRewardList.push_back(
        make<EventReward>({.UID = id, .EventID = event, .CondType = condition, .CondValue = value}));
  }
  store->UpdateStuffData(data);
  EXPECT_THAT(NationWarCommon::selectDistinctRankRewardList(arena, rank),
              IsEmpty());  // the server may know more
  store->OnRequestDataReply(0);

  std::vector<std::array<int64_t, 3>> brackets;
  for (const auto& prize : NationWarCommon::selectDistinctRankRewardList(arena, rank))
    brackets.push_back({prize->UID, NationWarCommon::getPreEvnetReward(*prize, 0) + 1, prize->CondValue});
  EXPECT_THAT(brackets, ElementsAre(std::array<int64_t, 3>{1, 4, 10}, std::array<int64_t, 3>{2, 1, 1},
                                    std::array<int64_t, 3>{6, 2, 3}));
  // After 1 comes 3; after 10 comes nothing, which gives 0.
  EXPECT_EQ(NationWarCommon::getNextEvnetReward(*data->eventRewardList[1], 0), 3);
  EXPECT_EQ(NationWarCommon::getNextEvnetReward(*data->eventRewardList[0], 0), 0);
}

}  // namespace
