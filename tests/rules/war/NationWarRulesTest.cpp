// What the nation war's rules make of the news of it.
#include "rules/war/NationWarCommon.h"
#include "tests/data/store/StoreTest.h"
#include "wire/battle/expeditions.h"
#include "wire/battle/stronghold.h"
#include "wire/battle/war.h"
#include "wire/master/DSStuff.h"
#include "wire/master/expeditions.h"
#include "wire/master/war.h"

#include <array>

namespace {

using Rules = NationWarCommon;

class NationWarRules : public StoreTest {
 protected:
  // Makes the player one of the given nation, or of none with 0. The zones' status and the
  // expeditions' names depend on it.
  void join(int32_t country, List<WarParticipant> parts = {}) {
    store->UpdateWarParticipantList(
        make<WarParticipantList>({.warParticipantList = std::move(parts), .country = country}));
  }
};

// West and east of the servers' zone, before and after a session that begins at 20:00 there.
TEST_F(NationWarRules, TheNextSessionLiesAheadInEveryTimeZone) {
  store->OnRequestDataReply(0);
  // Sessions are given in minutes of the servers' day: 1200 is 20:00 there, which is 12:00 UTC.
  store->UpdateStrongholdBattleSession(make<ResponseSHCB_StrongholdBattleSession>({{600, 1200}}));
  for (const char* zone : {"Asia/Taipei", "Asia/Tokyo", "UTC", "America/New_York", "Pacific/Auckland"})
    for (const int hour : {0, 3, 11, 13, 17, 23}) {
      // The hour is meant in UTC and the zone is the device's. A new clock stands for each pair,
      // and the server's time is set from it before the rules are asked.
      const engine::ManualClock there(engine::DateTime(2026, 3, 10, hour), zone);
      DataManager::SetServerTime(engine::utcNow().toUnixSeconds());
      const auto start = engine::toUtc(Rules::getTime2StrongHoldEvent(Rules::thirdStrongHoldWarrior));
      // Up to 11:00 UTC the session of the 10th is still ahead; from 13:00 it is that of the 11th.
      // At 17:00 UTC the servers' date is already the 11th, so adding a day to that date would go
      // one too far. The result is turned back to UTC so that the device's zone drops out.
      EXPECT_EQ(start, engine::DateTime(2026, 3, hour < 12 ? 10 : 11, 12)) << zone << " " << hour;
    }
}

TEST_F(NationWarRules, TheNextEventIsTheFirstThatCounts) {
  const auto stage = [](int32_t id, int32_t status, int64_t in) {
    return make<WarStage>({.ID = id, .status = status, .expiredTime = now + in});
  };
  // The list is not in order of time. The freeze is over, and the apply stage, though it ends
  // soonest, has status 0 and is passed over. That leaves 20 seconds for the expedition and 30 for
  // the war.
  store->UpdateWarStageList(make<WarStageList>(
      {{stage(Rules::StrongHoldFreezeType, 1, -5), stage(Rules::StrongHoldApplyType, 0, 10),
        stage(Rules::StrongHoldWarType, 2, 30), stage(Rules::ExpeditionType, 2, 20)}}));
  EXPECT_EQ(Rules::getNowEvent()->ID, Rules::ExpeditionType);
  clock.advance(engine::TimeSpan(0, 0, 25));
  EXPECT_EQ(Rules::getNowEvent()->ID, Rules::StrongHoldWarType);
  clock.advance(engine::TimeSpan(0, 0, 25));
  // After 50 seconds all stages lie in the past, and the answer is null.
  EXPECT_FALSE(Rules::getNowEvent());
}

// The front is held by one nation, the zone behind it by the other; a third one has no master row.
TEST_F(NationWarRules, ZonesAreAttackedOrDefended) {
  const auto data = make<DSStuff>();
  // WarType tells front from back: zone 4 has 1 and is the front, zones 3 and 5 have 2.
  data->warLocalRegionList = {make<WarLocalDS>({.ID = 3, .StartingCountry = Rules::PKU, .WarType = 2}),
                              make<WarLocalDS>({.ID = 4, .StartingCountry = Rules::PKU, .WarType = 1}),
                              make<WarLocalDS>({.ID = 5, .StartingCountry = Rules::USH, .WarType = 2})};
  data->warExpeditionList = {make<WarExpedition>(
      {.PKUAtkName = "raid", .PKUDefName = "guard", .USHAtkName = "steal", .USHDefName = "hold"})};
  store->UpdateStuffData(data);
  EXPECT_TRUE(Rules::getNowBattlingArea().empty());
  // Zone 4 has gone over to USH, while 3 stays with its starting country. Zone 5 is not fought
  // over now, so it cannot be taken for the back, and 9 is left out of the count for want of a
  // row.
  store->UpdateWarWorldInfo(make<WarWorldInfo>({.USHLandList = {4}, .warRegionList = {3, 9, 4}}));
  EXPECT_EQ(Rules::getNowBattlingArea().size(), 2u);
  EXPECT_EQ(Rules::getFontEndLocalID(), 4);
  EXPECT_EQ(Rules::getBackEndLocalID(), 3);

  using Status = Rules::AreaStatus;
  const auto row = data->warExpeditionList[0];
  // Zone 5 is in no land list, so its starting country decides. Without a nation every known zone
  // is in the middle. The expedition's name agrees with the side taken in zone 3, the back: PKU
  // defends there and gets "guard", USH attacks and gets "steal".
  const struct {
    int32_t country;
    std::array<Status, 4> zones;  // 3, 4, 5 and 9
    std::string expedition;
  } views[]{{0, {Status::Middle, Status::Middle, Status::Middle, Status::None}, ""},
            {Rules::PKU, {Status::Defense, Status::Attack, Status::Attack, Status::None}, "guard"},
            {Rules::USH, {Status::Attack, Status::Defense, Status::Defense, Status::None}, "steal"}};
  for (const auto& view : views) {
    join(view.country);
    EXPECT_EQ((std::array{Rules::getAreaADStatus(3), Rules::getAreaADStatus(4), Rules::getAreaADStatus(5),
                          Rules::getAreaADStatus(9)}),
              view.zones)
        << view.country;
    EXPECT_EQ(Rules::getExpeditionName(row), view.expedition);
  }
}

TEST_F(NationWarRules, SomeResultsMayBeMissing) {
  for (const int64_t expedition : {1, 3})
    store->UpdateExpeditionResult(make<ResponseWarExpeditionResult>({.expeditionUID = expedition}));
  // The last argument is how many results may be missing. Of 1, 2 and 3 only 2 is missing, so 0
  // fails and 1 passes.
  EXPECT_TRUE(Rules::isAllExpeditionResultCached({1, 3}, 0));
  EXPECT_FALSE(Rules::isAllExpeditionResultCached({1, 2, 3}, 0));
  EXPECT_TRUE(Rules::isAllExpeditionResultCached({1, 2, 3}, 1));
  EXPECT_EQ(Rules::list2String({1, 2}) + Rules::list2String({}), "[1,2][]");
}

TEST_F(NationWarRules, EachRankingHasItsPrizes) {
  // The second argument is 1 for a guild and 0 for a single player. A result of 0 means that there
  // are no such prizes, as for guilds against the strong enemy or for a world war without a
  // nation.
  const auto prizes = &Rules::RankingTypeNPointOwnerType2EventRewardType;
  using Kind = Rules::RankingType;
  EXPECT_EQ(prizes(Kind::WorldWarWeeklyRank, 1, Rules::PKU), Rules::WorldWar_PKU_Weekly_Guild);
  EXPECT_EQ(prizes(Kind::WorldWarMonthlyRank, 0, Rules::USH), Rules::WorldWar_USH_Monthly_Individual);
  EXPECT_EQ(prizes(Kind::StrongEnemyRank, 0, 0), Rules::StrongEnemy_Award);
  EXPECT_EQ(prizes(Kind::StrongEnemyRank, 1, 0), 0);
  EXPECT_EQ(prizes(Kind::WorldWarWeeklyRank, 0, 0), 0);
}

}  // namespace
