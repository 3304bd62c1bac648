/*
 * Follows raid bosses through pushes, fights and deletions. A deletion is put off while a fight
 * against the boss has an unread result or the boss is still alive, and RemoveAllDependedSEDATA
 * later carries out what was put off. The fixture notes boss events in raised, which lets the
 * tests count them.
 */
#include "core/containers/CachedList.h"
#include "tests/data/store/StoreTest.h"
#include "wire/battle/raids.h"

namespace {

class RaidStoreTest : public StoreTest {
 protected:
  RaidStoreTest() { follow(DataManager::StrongEnemyDataUpdateEvent, "bosses"); }

  void push(std::vector<int64_t> bosses, std::vector<int64_t> deleted = {}) {
    auto list = make<StrongEnemyDataList>({.deleteStrongEnemyList = deleted});
    for (int64_t boss : bosses) list->addStrongEnemyList.push_back(make<StrongEnemyData>({.UID = boss}));
    store->UpdateStrongEnemyDataList(list);
  }
  void fight(int64_t uid, int64_t boss, int32_t prizeTaken, int32_t bossStatus) {
    store->UpdateStrongEnemyBattleInfoList(make<StrongEnemyBattleInfoList>(
        {.addBattleList = {make<StrongEnemyBattleInfo>(
             {.UID = uid, .strongEnemyUID = boss, .bossStatus = bossStatus, .prizeTaken = prizeTaken})}}));
  }
  std::vector<int64_t> bosses() { return valuesOf(store->GetStrongEnemyDataList(), &StrongEnemyData::UID); }
};

TEST_F(RaidStoreTest, ADeletedBossStaysWhileAFightHoldsIt) {
  struct Case {
    const char* what;
    int32_t prizeTaken, bossStatus;
    bool held;
  };
  const Case cases[] = {{"result not read", 0, 5, true},
                        {"boss still alive", 1, 2, true},
                        {"read, and killed", 1, 5, false},
                        {"read, and expired", 1, 6, false}};
  for (const Case& test : cases) {
    // 43 has no fight and goes in each case; 42 shows whether the fight holds it.
    push({42, 43});
    fight(1, 42, test.prizeTaken, test.bossStatus);
    push({}, {42, 43});
    EXPECT_EQ(bosses(), test.held ? std::vector<int64_t>{42} : std::vector<int64_t>{}) << test.what;
    // Marks the result as read and the boss as killed, then deletes 42 again, so that the next
    // case starts without bosses.
    fight(1, 42, 1, 5);
    push({}, {42});
  }
}

TEST_F(RaidStoreTest, HeldBossesGoOnceTheirResultHasBeenRead) {
  push({1, 2, 3});
  fight(11, 1, 0, 5);
  fight(12, 2, 0, 5);
  fight(13, 3, 0, 5);
  // Unread results hold back all three deletions. Being pushed again cancels the pending removal
  // of 3, which is why it outlasts the last call.
  push({3}, {1, 2, 3});  // the server knows 3 again
  raised.clear();
  store->RemoveAllDependedSEDATA();
  EXPECT_THAT(raised, IsEmpty());
  for (int64_t uid : {1, 2, 3}) fight(10 + uid, uid, 1, 5);
  // Bosses 1 and 2 leave together under a single event.
  store->RemoveAllDependedSEDATA();
  EXPECT_THAT(bosses(), ElementsAre(3));
  EXPECT_THAT(raised, ElementsAre("bosses"));
}

TEST_F(RaidStoreTest, APushOfBossesMakesTheListCurrent) {
  store->IsStrongEnemyUpdated = false;
  push({});
  EXPECT_TRUE(store->IsStrongEnemyUpdated);
  EXPECT_THAT(raised, ElementsAre("bosses"));
}

TEST_F(RaidStoreTest, BossesSharedWithTheWorldAreForgottenAfter15Seconds) {
  auto share = [&](int64_t boss) {
    store->UpdateStrongEnemyWSList(
        make<ResponseStrongEnemyList>({.SEList = {make<StrongEnemyData>({.UID = boss})}}));
  };
  auto cache = store->GetCachedWorldShareStrongEnemyData();
  share(1);
  clock.advance(engine::TimeSpan(0, 0, 15));
  // At exactly 15 seconds boss 1 is still kept. It goes with the share one second later, when boss
  // 2 is 1 second old.
  share(2);
  EXPECT_TRUE(cache->ContainsKey(1));
  clock.advance(engine::TimeSpan(0, 0, 1));
  share(3);
  EXPECT_FALSE(cache->ContainsKey(1));
  EXPECT_TRUE(cache->ContainsKey(2));
}

}  // namespace
