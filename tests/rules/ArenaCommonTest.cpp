/*
 * Checks how long a fetched ranking may be shown before it is asked for again, and how a list of
 * prizes is merged for display.
 */
#include "rules/ArenaCommon.h"
#include "tests/data/store/StoreTest.h"
#include "wire/battle/arena.h"
#include "wire/master/events.h"

namespace {

TEST_F(StoreTest, ARankingIsFreshForAMinute) {
  using namespace ArenaCommon;
  EXPECT_TRUE(isPVPRankNeedToUpdate(TOP_RANK));
  store->UpdatePVPRank({make<PvpRankInfo>()}, TOP_RANK);
  clock.advance(engine::TimeSpan(0, 1, 0));
  EXPECT_FALSE(isPVPRankNeedToUpdate(TOP_RANK));
  EXPECT_TRUE(isPVPRankNeedToUpdate(SELF_RANK));
  // Exactly sixty seconds are still fresh; one millisecond more is not. Each kind of ranking has
  // its own time, so SELF_RANK was due all along.
  clock.advance(engine::TimeSpan::fromSeconds(0.001));
  EXPECT_TRUE(isPVPRankNeedToUpdate(TOP_RANK));
  store->UpdatePVPRank({make<PvpRankInfo>()}, TOP_RANK);
  // A clock set back makes the ranking due as well, or it would stay fresh until the clock caught
  // up.
  clock.advance(engine::TimeSpan(-1, 0, 0));
  EXPECT_TRUE(isPVPRankNeedToUpdate(TOP_RANK));
}

TEST(ArenaPrizes, OfTheSameKindAreOne) {
  const auto reward = [](int32_t type, int32_t id, int32_t value) {
    return make<EventReward>({.RewardType = type, .RewardID = id, .RewardValue = value});
  };
  const auto expansion = reward(12, 5, 1);
  std::vector<std::array<int32_t, 3>> shown;
  // Both 46003 rows add up to 15 at the place of the first. The expansions move to the front and
  // stay two rows.
  for (const auto& each : ArenaCommon::combineReward({reward(4, 46003, 10), expansion, reward(23, 0, 7),
                                                      reward(4, 46003, 5), expansion, reward(4, 301, 1)}))
    shown.push_back({each->RewardType, each->RewardID, each->RewardValue});
  using Row = std::array<int32_t, 3>;
  EXPECT_THAT(shown,
              ElementsAre(Row{12, 5, 1}, Row{12, 5, 1}, Row{4, 46003, 15}, Row{23, 0, 7}, Row{4, 301, 1}));
}

}  // namespace
