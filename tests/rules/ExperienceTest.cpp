/*
 * Checks the experience curves of accounts and pilots and the walks along them in both directions.
 * A walk starts from a level, the experience within it and a gain, and returns the level and
 * experience before or after that gain. The last test adds the guild's buildings, which raise what
 * feeding a pilot yields.
 */
#include "core/containers/Pair.h"
#include "rules/GuildProtocol.h"
#include "rules/formulas.h"
#include "tests/data/store/StoreTest.h"
#include "wire/master/DSStuff.h"
#include "wire/master/places.h"
#include "wire/player/guild.h"

namespace {

using LevelAndExp = Pair<int32_t, float>;

TEST(Experience, EachLevelOfAnAccountCostsWhatItsBandSays) {
  // The cost rises by 100 a level up to level 10, by 500 up to 50, by 1500 up to 100, by 5000 up
  // to 200 and by 50000 beyond. Level 11 therefore costs 1900 + 500.
  const std::pair<int32_t, int32_t> cases[] = {{0, 0},        {1, 1000},    {10, 1900},   {11, 2400},
                                               {50, 21900},   {51, 23400},  {100, 96900}, {101, 101900},
                                               {200, 596900}, {201, 646900}};
  for (auto [level, exp] : cases) EXPECT_EQ(Common::GetPlayerNextExp(level), exp) << level;
  EXPECT_EQ(Common::GetPlayerLevelAccumulateExp(1), 0);
  EXPECT_EQ(Common::GetPlayerLevelAccumulateExp(4), 1000 + 1100 + 1200);
}

TEST(Experience, PilotsOfAHigherRarityNeedMore) {
  EXPECT_EQ(Common::GetPilotNextExp(0, 5), 0);
  EXPECT_EQ(Common::GetPilotNextExp(1, 0), 250);
  EXPECT_EQ(Common::GetPilotNextExp(2, 5), 675);
  EXPECT_EQ(Common::PilotExPCal(2, 5), 675);
  // Reaching level 3 takes the costs of levels 1 and 2 only.
  EXPECT_EQ(Common::GetPilotLevelAccumulateExp(3, 5), 250 + 675);
  EXPECT_EQ(Common::GetPilotLvLimit(5, 4), 90);
}

TEST(Experience, AGainIsWalkedBackOverLevels) {
  EXPECT_EQ(Common::GetPreLVExpByAddExp_Account(5, 100, 100),
            (LevelAndExp{4, 1300}));  // a full bar, not an empty one
  EXPECT_EQ(Common::GetPreLVExpByAddExp_Account(5, 100, 40), (LevelAndExp{5, 60}));
  // The gain uses up 100 in level 3 and 1100 in level 2, and the last 300 leave 700 of the 1000 in
  // level 1.
  EXPECT_EQ(Common::GetPreLVExpByAddExp_Account(3, 100, 100 + 1100 + 300), (LevelAndExp{1, 700}));
  EXPECT_EQ(Common::GetPreLVExpByAddExp_Account(1, 50, 80), (LevelAndExp{1, 0}));
  EXPECT_EQ(Common::GetPreLVExpByAddExp(3, 10, 5, 0, 11), (LevelAndExp{2, 674}));
}

TEST(Experience, AGainIsWalkedForwardUpToThePilotsLimit) {
  EXPECT_EQ(Common::GetFinalLVExpByAddExp(1, 200, 5, 0, 0), (LevelAndExp{1, 200}));
  EXPECT_EQ(Common::GetFinalLVExpByAddExp(1, 200, 5, 0, 50 + 675 + 7), (LevelAndExp{3, 7}));
  const int32_t limit = Common::GetPilotLvLimit(0, 0);
  // What is gained at the limit is lost and does not fill the bar.
  EXPECT_EQ(Common::GetFinalLVExpByAddExp(limit, 0, 0, 0, 1'000'000), (LevelAndExp{limit, 0}));
}

using FeedingTest = StoreTest;

TEST_F(FeedingTest, TheLastTrainingGroundOfTheGuildCounts) {
  EXPECT_EQ(Common::PilotFeedingExP(1, 0), 310);
  logIn();
  auto data = make<GuildDataSync>();
  data->guildInfoList = {
      make<GuildData>({.UID = 3, .mainbuildingIndexList = "1, 2,,9", .mainbuildingLvList = "2,1,5"})};
  data->guildMemberInfoList = {
      make<GuildMemberData>({.acctID = ownUID, .guildUID = 3, .status = GuildProtocol::ENUM_MEMBER})};
  store->UpdateGuildDataSync(1, data);
  auto buildings = make<DSStuff>();
  buildings->buildingDSList = {make<BuildingDS>({.ID = 1, .LV = 2, .EffectType = 4, .EffectValue = 50}),
                               make<BuildingDS>({.ID = 2, .LV = 1, .EffectType = 4, .EffectValue = 20}),
                               make<BuildingDS>({.ID = 2, .LV = 2, .EffectType = 4, .EffectValue = 90})};
  store->UpdateStuffData(buildings);
  // Building 2 is listed last of those with a row and stands at level 1, so its 20 percent apply:
  // 310 * 1.2 = 372. Neither the 50 of building 1 nor the 90 of the next level may count.
  EXPECT_EQ(Common::PilotFeedingExP(1, 0), 372);
}

}  // namespace
