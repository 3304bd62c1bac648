// Can quests be won by the team that a player has when they open? He leaves every battle to the computer.
//
//   CINDERGATE_TRIES=20 build/check/tests --gtest_filter='Difficulty.GrowsWithThePlayer'
//
// tries each quest so often as soon as it opens, and tells how it went.
#include "tests/quests/Campaign.h"

#include <cstdlib>
#include <set>

namespace {

int tries() {
  const char* asked = std::getenv("CINDERGATE_TRIES");
  return asked ? std::atoi(asked) : 0;
}

void tryWhatOpens(Campaign& campaign, std::set<int32_t>& tried) {
  constexpr int32_t tutorial = 9;  // a chapter
  for (const auto& quest : campaign.server.world.tables().QuestDSList) {
    if (quest->ChapterID == tutorial || !campaign.isOpen(quest->ID) || !tried.insert(quest->ID).second)
      continue;
    Record record;
    for (int i = 0; i < tries(); ++i) campaign.rehearse(quest->ID, record);
    std::printf("%d %-28s %3.0f %% won, %4.1f turns, by a player of level %d with pilots of %.0f\n",
                quest->ID, quest->Name.c_str(), 100 * record.average(record.wins),
                record.average(record.turns), campaign.player().account->LV,
                record.average(record.pilotLevels));
    std::fflush(stdout);
  }
}

TEST(Difficulty, GrowsWithThePlayer) {
  if (!tries()) engine::Random::game().seed(1);  // one player is too few to trust his luck
  Campaign campaign;
  if (!tries()) campaign.server.luck.seed(1);
  std::set<int32_t> tried;
  Record story;
  for (const int32_t quest : {1001, 1002, 1003, 1004, 1005, 2001, 2002, 2003}) {
    if (tries()) tryWhatOpens(campaign, tried);
    ASSERT_TRUE(campaign.play(quest, story)) << quest << " is a wall";
    campaign.spend();
    if (quest == 1005) {
      EXPECT_GE(campaign.player().account->LV, 10) << "when guilds open";
      EXPECT_LE(story.waits, 6) << "the chapter takes an evening, not a week";
    }
  }
  if (tries()) tryWhatOpens(campaign, tried);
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
