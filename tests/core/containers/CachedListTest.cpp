/*
 * Checks a cache whose rows expire by age, measured on a clock that the tests advance by hand.
 * receive passes rows to UpdateList with their id as the key. An expired entry can still be found
 * until RemoveExpiredCache or an update cleans up.
 */
#include "core/containers/CachedList.h"
#include "wire/record.h"

#include <gmock/gmock.h>

namespace {

using engine::DateTime;
using engine::TimeSpan;

struct Row {
  int64_t id;
  int level;
};

class CachedListTest : public testing::Test {
 protected:
  engine::ManualClock clock{DateTime(2020, 5, 1, 12)};
  CachedList<int64_t, Ptr<Row>> cache;

  void receive(List<Row> rows) { cache.UpdateList(rows, &Row::id); }
  std::vector<int64_t> ids() {
    std::vector<int64_t> all;
    for (const auto& [id, entry] : cache.GetDict()) all.push_back(id);
    return all;
  }
};

TEST_F(CachedListTest, EntriesGoWhenTheyAreOlderThanTheLimitAndSomebodyCleansUp) {
  receive({make<Row>({1, 10})});
  clock.advance(TimeSpan(0, 3, 0));
  cache.RemoveExpiredCache();
  EXPECT_TRUE(cache.ContainsKey(1)) << "exactly as old as the limit";

  clock.advance(TimeSpan(1));
  EXPECT_EQ(cache[1].row->level, 10) << "found until the next clean-up";
  // An update without rows cleans up too.
  receive({});
  EXPECT_FALSE(cache.ContainsKey(1));
  EXPECT_THROW(cache[1], std::out_of_range);
}

TEST_F(CachedListTest, ANewRowReplacesTheOldOneAndStartsItsTimeAgain) {
  cache.SetExpireTime(15);
  receive({make<Row>({1, 10}), make<Row>({2, 20})});
  clock.advance(TimeSpan(0, 0, 10));
  receive({make<Row>({1, 11}), make<Row>({1, 12})});
  clock.advance(TimeSpan(0, 0, 10));
  cache.RemoveExpiredCache();
  // The limit is 15 seconds: row 2 is 20 seconds old and goes, row 1 was renewed 10 seconds ago
  // and stays. Of two rows with one id in the same update, the later wins.
  EXPECT_THAT(ids(), testing::ElementsAre(1));
  EXPECT_EQ(cache[1].row->level, 12);
}

}  // namespace
