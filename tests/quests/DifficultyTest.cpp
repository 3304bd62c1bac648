// Can quests be won by the team that a player has when they open? `tools/difficulty` tells more of it.
#include "tests/quests/Campaign.h"

namespace {

struct Difficulty : testing::TestWithParam<bool> {};

// One player is too few to trust his luck.
TEST_P(Difficulty, GrowsWithThePlayer) {
  engine::Random::game().seed(1);
  Campaign campaign;
  campaign.server.luck.seed(1);
  campaign.isByHand = GetParam();
  Record story;
  for (const int32_t quest : Campaign::story) {
    ASSERT_TRUE(campaign.play(quest, story)) << quest << " is a wall";
    campaign.spend();
    if (quest == 1005) {
      EXPECT_GE(campaign.player().account->LV, 10) << "when guilds open";
      EXPECT_LE(story.waits, 6) << "the chapter takes an evening, not a week";
    }
  }
  EXPECT_LE(story.fights, campaign.isByHand ? story.wins + 1 : 2 * story.wins);
}
INSTANTIATE_TEST_SUITE_P(Quests, Difficulty, testing::Bool(),
                         [](const auto& test) { return test.param ? "ByHand" : "OnAuto"; });

// What quests bring home makes better robots.
TEST(DifficultyOfGrowing, TenWinsPayForThreeLevelsOnAllPiecesOfARobot) {
  engine::Random::game().seed(1);
  Campaign campaign;
  campaign.server.luck.seed(0);
  Record record;
  for (int round = 0; round < 2; ++round)
    for (const int32_t quest : {1001, 1002, 1003, 1004, 1005}) campaign.play(quest, record);
  EXPECT_EQ(campaign.enhance(*campaign.player().robots.front(), 3), "");
}

}  // namespace
