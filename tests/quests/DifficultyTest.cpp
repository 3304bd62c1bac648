// Can quests be won by the team that a player has when they open? `tools/difficulty` tells more of it.
#include "tests/quests/Campaign.h"

namespace {

TEST(Difficulty, GrowsWithThePlayer) {
  engine::Random::game().seed(1);  // one player is too few to trust his luck
  Campaign campaign;
  campaign.server.luck.seed(1);
  Record story, byHand;
  for (const int32_t quest : Campaign::story) {
    if (quest == Campaign::story.back()) {
      campaign.isByHand = true;
      for (int i = 0; i < 3; ++i) campaign.rehearse(quest, byHand);
      campaign.isByHand = false;
      EXPECT_EQ(byHand.wins, byHand.fights) << "by hand even the last one is won nearly always";
      EXPECT_LE(byHand.turns, byHand.fights * campaign.row(quest).WarResult1Value) << "in time for its star";
    }
    ASSERT_TRUE(campaign.play(quest, story)) << quest << " is a wall";
    campaign.spend();
    if (quest == 1005) {
      EXPECT_GE(campaign.player().account->LV, 10) << "when guilds open";
      EXPECT_LE(story.waits, 6) << "the chapter takes an evening, not a week";
    }
  }
  EXPECT_LE(story.fights, 2 * story.wins) << "half of the battles are won";
}

// What quests bring home makes better robots.
TEST(Difficulty, TenWinsPayForThreeLevelsOnAllPiecesOfARobot) {
  engine::Random::game().seed(1);
  Campaign campaign;
  campaign.server.luck.seed(0);
  Record record;
  for (int round = 0; round < 2; ++round)
    for (const int32_t quest : {1001, 1002, 1003, 1004, 1005}) campaign.play(quest, record);
  EXPECT_EQ(campaign.enhance(*campaign.player().robots.front(), 3), "");
}

}  // namespace
