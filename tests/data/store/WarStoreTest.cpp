/*
 * Keeps war participation, weekly information, expedition results and rankings as they are pushed.
 * Results and rankings are looked up by number, and a newer result replaces the older one under
 * the same number. Ranking replies go through PvpRankReplies, which matches them to requests in
 * the order of asking.
 */
#include "core/containers/Pair.h"
#include "data/store/PvpRankReplies.h"
#include "tests/data/store/StoreTest.h"
#include "wire/battle/arena.h"
#include "wire/battle/expeditions.h"
#include "wire/battle/war.h"

namespace {

using WarStoreTest = StoreTest;

TEST_F(WarStoreTest, TheLastParticipationIsKeptWithoutItsRows) {
  auto push = [&](int32_t type, int64_t expiry, int32_t country) {
    store->UpdateWarParticipantList(make<WarParticipantList>(
        {.warParticipantList = {make<WarParticipant>({type, expiry})}, .country = country}));
  };
  push(2, 10, 1);
  push(1, 20, 1);
  push(2, 30, 2);
  // The row of type 2 that expires at 30 ousts the one at 10 and stands last, not in its former
  // place.
  EXPECT_THAT(valuesOf(store->GetWarParticipantList(), &WarParticipant::expiryDate), ElementsAre(20, 30));
  EXPECT_EQ(store->warParticipantList()->country, 2);
  // The rows live on in the table above; the last push is kept for fields such as country.
  EXPECT_TRUE(store->warParticipantList()->warParticipantList.empty());
}

TEST_F(WarStoreTest, BothWeeksRaiseTheSameEvent) {
  follow(DataManager::WorldWarWeekInfoUpdateEvent, "week");
  auto current = make<WorldWarWeekInfo>(), last = make<WorldWarWeekInfo>();
  store->UpdateWorldWarWeekInfo(current, true);
  store->UpdateWorldWarWeekInfo(last, false);
  EXPECT_EQ(store->thisworldWarWeekInfo(), current);
  EXPECT_EQ(store->worldWarWeekInfo(), last);
  EXPECT_EQ(raised.size(), 2u);
}

TEST_F(WarStoreTest, AnExpeditionHasItsLatestResult) {
  follow(DataManager::ExpeditionResultUpdateEvent, "result");
  store->UpdateExpeditionResult(nullptr);
  // The copy has the same expeditionUID but is another object, so the comparison below shows that
  // the later one replaced the first.
  auto first = make<ResponseWarExpeditionResult>({.expeditionUID = 4}), later = copyOf(first);
  store->UpdateExpeditionResult(first);
  store->UpdateExpeditionResult(later);
  EXPECT_EQ(store->GetExpeditionResult().size(), 1u);
  EXPECT_EQ(store->GetExpeditionResult()->at(4), later);
  EXPECT_EQ(raised.size(), 2u);
}

TEST_F(WarStoreTest, RankingsKeepTheDevicesTimeOfReceipt) {
  // Server time runs an hour ahead here, so a ranking stamped with it would not equal localNow().
  DataManager::SetServerTime(now + 3600);
  store->UpdatePVPRank({make<PvpRankInfo>()}, 2);
  auto& ranking = store->GetPVPRankInfo()->at(2);
  EXPECT_EQ(ranking.Key.size(), 1u);
  EXPECT_EQ(ranking.Value, engine::localNow());
}

// They do not say which they are.
TEST_F(WarStoreTest, RankingsComeInTheOrderInWhichTheyWereAskedFor) {
  PvpRankReplies::await(3);
  PvpRankReplies::await(2);
  // 30 answers the request for 3 and 20 the one for 2. The third reply has no request left and
  // opens no further ranking.
  for (const int64_t first : {30, 20, 20})  // the last one comes twice
    PvpRankReplies::takeIn({make<PvpRankInfo>({.UID = first})});
  EXPECT_EQ(store->GetPVPRankInfo()->at(3).Key->front()->UID, 30);
  EXPECT_EQ(store->GetPVPRankInfo()->at(2).Key->front()->UID, 20);
  EXPECT_EQ(store->GetPVPRankInfo()->size(), 2u);
}

}  // namespace
