/*
 * Checks what the store makes of the reply that ends a quest: the quest's name, the history before
 * it, reward pages, experience for each pilot and the helper. The fixture logs in and stores
 * master data for quest 5; finish() then sets the former history and sends the reply. A result is
 * built from what the store holds when the reply comes, so pilots, friends and history have to be
 * stored before UpdateResultData. The last test follows a battle over a restart.
 */
#include "data/persist/PageFilleSaver.h"
#include "data/store/BattleResultInfo.h"
#include "tests/data/store/StoreTest.h"
#include "wire/battle/battle.h"
#include "wire/master/DSStuff.h"
#include "wire/master/pilots.h"
#include "wire/master/quests.h"
#include "wire/player/friends.h"
#include "wire/player/inventory.h"
#include "wire/player/quests.h"

namespace {

class BattleStoreTest : public StoreTest {
 protected:
  // A quest and a pilot's quest share the ID 5 under different names, so the name in a result
  // tells which table was searched.
  BattleStoreTest() {
    logIn();
    auto quest = make<QuestDSData>({.ID = 5});
    quest->Name = "Dawn";
    // Both rewards are filled in for every case, so the flags alone decide whether a page is due.
    quest->BonusRewardType = quest->BounsRewardValue = 1;
    quest->SpecialRewardType = quest->SpecialRewardValue = 1;
    auto pilotQuest = make<PilotQuestDSData>({.ID = 5});
    pilotQuest->Name = "Her past";
    store->UpdateStuffData(make<DSStuff>({.QuestDSList = {quest}, .pilotQuestDSList = {pilotQuest}}));
  }
  static Ptr<QuestHistory> history(int32_t quest, int32_t flag) {
    return make<QuestHistory>({.questID = quest, .rewardFlag = flag});
  }
  // The result of quest 5 after one that left `before`; no history for 0.
  Ptr<BattleResultInfo> finish(int32_t before, int32_t after) {
    // One test may call this many times; the row that the last call left has to go, or a `before`
    // of 0 would not look like a first clear.
    store->UpdateQuestHistoryList(ownUID, {}, {5});
    if (before) store->UpdateQuestHistory(history(5, before));
    store->UpdateResultData(make<ResponseEndQuest>({.questHistroy = history(5, after)}));
    return store->resultData();
  }
};

TEST_F(BattleStoreTest, AResultSeesTheQuestAsItWasBeforeTheBattle) {
  follow(DataManager::resultDataReadyEvent, "result");
  auto result = finish(3, 7);
  // The store already lists flag 7 while the result still holds the row with 3, so the old row
  // must be picked up before the new one replaces it.
  EXPECT_EQ(result->oldHistory->rewardFlag, 3);
  EXPECT_EQ(result->questName, "Dawn");
  EXPECT_THAT(valuesOf(store->GetQuestHistoryList(), &QuestHistory::rewardFlag), ElementsAre(7));
  store->UpdateResultData(make<ResponseEndQuest>());  // no history row: no result
  EXPECT_FALSE(store->resultData());
  EXPECT_THAT(raised, ElementsAre("result"));
}

TEST_F(BattleStoreTest, RewardPagesAreDueWhenAGoalWasReached) {
  struct Case {
    int32_t before, after;
    bool bonus, special;
  };
  // Pages depend on bits that are new, not on those held. 0 to 1 brings no page, 0 to 3 also sets
  // bit 2 and brings both, and 3 to 3 sets nothing new. 15 to 31 adds bit 16 and brings the
  // special page alone; 31 to 15 only loses a bit.
  const Case cases[] = {{0, 1, false, false},
                        {0, 3, true, true},
                        {3, 3, false, false},
                        {15, 31, false, true},
                        {31, 15, false, false}};
  for (const Case& test : cases) {
    auto result = finish(test.before, test.after);
    EXPECT_EQ(result->hasBonus, test.bonus) << test.before << " to " << test.after;
    EXPECT_EQ(result->hasSpecial, test.special) << test.before << " to " << test.after;
    EXPECT_EQ(result->isFirstClear, test.before == 0);
  }
}

TEST_F(BattleStoreTest, PilotsEarnTheirShareAndOneIsTheMostValuable) {
  store->UpdatePilotInsList(ownUID, {make<PilotInstance>({.UID = 1, .LV = 4, .EXP = 40}),
                                     make<PilotInstance>({.UID = 2, .LV = 5, .EXP = 50})});
  // Pilot 9 is not held and drops out; the others keep the order of the reply, and the lists run
  // in parallel. Pilot 2 gets the plain 10. Pilot 1 is both leader and most valuable: 10 + 5 + 3 =
  // 18. Without the history row there would be no result at all.
  auto reply = make<ResponseEndQuest>({.pilotExp = 10,
                                       .pilotUIDList = {2, 9, 1},
                                       .leaderPilotUID = 1,
                                       .leaderExpBonus = 5,
                                       .mvpUnitPilotUID = 1,
                                       .mvpExpBonus = 3,
                                       .questHistroy = history(5, 1)});
  store->UpdateResultData(reply);
  EXPECT_THAT(store->resultData()->pilotUIDList, ElementsAre(2, 1));
  EXPECT_THAT(store->resultData()->origPilotLvList, ElementsAre(5, 4));
  EXPECT_THAT(store->resultData()->earnExpList, ElementsAre(10, 18));
  EXPECT_THAT(store->resultData()->mvpFlags, ElementsAre(false, true));
  reply->mvpUnitPilotUID = 9;  // not held: the first one is shown, without the bonus
  store->UpdateResultData(reply);
  EXPECT_THAT(store->resultData()->mvpFlags, ElementsAre(true, false));
  // Pilot 1 keeps the leader's bonus, 10 + 5 = 15; pilot 2 is shown as most valuable but stays at
  // 10.
  EXPECT_THAT(store->resultData()->earnExpList, ElementsAre(10, 15));
}

TEST_F(BattleStoreTest, APilotsQuestHasNoRewardPagesAndFriendsAreNotProposed) {
  // The friend row is owned by the helper and points at the player, and that direction is enough
  // to count as friends.
  store->UpdateFriendDataSync(
      make<FriendDataSync>({.friendList = {make<FriendRecord>({.ownerID = 30, .target_id = ownUID})}}));
  // Type 1 selects the pilot's quest. Its flags of 31 are reported as 0, and helper 30 is dropped
  // as a friend already, while 31 below is a stranger and stays.
  store->UpdateResultData(
      make<ResponseEndQuest>({.questType = 1, .questHistroy = history(5, 31), .helperID = 30}));
  auto result = store->resultData();
  EXPECT_EQ(result->questName, "Her past");
  EXPECT_FALSE(result->questData);
  EXPECT_EQ(result->curRewardFlag, 0);
  EXPECT_FALSE(result->hasBonus);
  EXPECT_EQ(result->helperID, 0);
  store->UpdateResultData(make<ResponseEndQuest>({.questHistroy = history(5, 1), .helperID = 31}));
  EXPECT_EQ(store->resultData()->helperID, 31);
}

TEST_F(BattleStoreTest, BattlesOutliveARestartAndNothingIsAnnouncedForNone) {
  follow(DataManager::questDataReadyEvent, "quest");
  follow(DataManager::replayDataReadyEvent, "replay");
  store->UpdateQuestData(nullptr);
  store->UpdateReplayData(nullptr);
  EXPECT_THAT(raised, IsEmpty());
  store->UpdateBattleResult(make<BattleResult>({.BattleServerResultUID = 77}));
  // No frame runs between the update and the end of the store, so the battle must not depend on a
  // later step to be saved.
  store->object().destroyNow();
  store = DataManager::instance();
  auto battle = store->GetBattleResult()->getDataBlock(77);
  ASSERT_TRUE(battle);
  store->UpdateReplayData(battle);
  EXPECT_EQ(store->replayData()->BattleServerResultUID, 77);
  EXPECT_THAT(raised, ElementsAre("replay"));
}

}  // namespace
