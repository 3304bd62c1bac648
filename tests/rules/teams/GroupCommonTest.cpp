// The rules of teams, for a newcomer with what he is given.
#include "rules/teams/GroupCommon.h"
#include "tests/devserver/Newcomer.h"
#include "tests/engine/core/fixture.h"
#include "wire/battle/expeditions.h"
#include "wire/player/inventory.h"
#include "wire/player/quests.h"
#include "wire/player/teams.h"

namespace {

using namespace GroupCommon;

struct TeamRules : engine::EngineTest {
  Newcomer player;
  Ref<DataManager> store = DataManager::instance();

  static Ptr<TeamSlot> place(int32_t team, int32_t index) { return Newcomer::place(team, index); }
  // Status 1 is what makes the team count as away; the pilots and robots in its places are then
  // away with it.
  void sendAway(int32_t team) const {
    store->UpdateNormalSaveList(player.id,
                                {make<NormalExpeditionData>({.UID = 1, .TeamID = team, .Status = 1})}, {});
  }
};

TEST_F(TeamRules, APlaceIsEmptyCompleteOrNeither) {
  EXPECT_EQ(getCompleteTS(1).size(), 3u);
  EXPECT_TRUE(getIncompleteTS(1).empty());
  // The stored slot itself is changed here, so the getters below see it. One place now lacks a
  // pilot and the other names a robot that is not there; both move from complete to incomplete.
  // The fourth place has neither and is in no list.
  place(1, 0)->pilotUID = 0;
  place(1, 1)->robotID = 77;  // taken apart since
  EXPECT_EQ(getCompleteTS(1).size(), 1u);
  EXPECT_EQ(getIncompleteTS(1).size(), 2u);
}

TEST_F(TeamRules, ThingsSitOnceInEachGroup) {
  // Teams 1 to 4 and team 20 have a group; their neighbours 0, 5 and 21 give 0, which means none.
  for (const auto& [team, group] : {std::pair{1, 1}, {4, 1}, {20, 2}, {0, 0}, {5, 0}, {21, 0}})
    EXPECT_EQ(getTeamGroup(team), group) << team;
  const int64_t pilot = place(1, 0)->pilotUID;
  const auto defence = make<TeamSlot>({.UID = 1, .teamNumber = 20, .pilotUID = pilot});
  // Without a group all places of the pilot come back, here one in each group. With a group the
  // answer is a single place.
  EXPECT_EQ(CheckPilotUsingTeamSlot({place(1, 0), defence}, pilot).size(), 2u);
  EXPECT_EQ(CheckPilotUsingTeamSlot({place(1, 0), defence}, pilot, 2), defence);
  // UID 0 is nobody, so the list is empty although places stand free. Asked with a group, 0 finds
  // a free place instead.
  EXPECT_TRUE(CheckPilotUsingTeamSlot(0).empty());
  EXPECT_EQ(CheckPilotUsingTeamSlot(0, 1), place(1, 3)) << "the first without a pilot";
}

TEST_F(TeamRules, WhoIsAwayCannotBeTaken) {
  const int64_t pilot = place(2, 0)->pilotUID, robot = place(2, 0)->robotID;
  TeamSlotUseCases held;
  // A SolvedID equal to the one asked for means that the change is allowed; 0 means that it is
  // refused.
  EXPECT_EQ(checkPilotSave(nullptr, pilot, 2, &held, true).SolvedID, pilot);
  EXPECT_TRUE(held.empty()) << "his own team";
  EXPECT_EQ(checkPilotSave(nullptr, pilot, 1, &held, true).SolvedID, pilot);
  EXPECT_EQ(TeamSlotUseCasesToMessage(held), "") << "he only changes teams";
  sendAway(2);
  EXPECT_EQ(isInExpeditionOrSHProcessing(robot), WarInUseStatus::NormalExpedition);
  EXPECT_EQ(checkPilotSave(nullptr, pilot, 1, &held, true).SolvedID, 0);
  // The robot is refused for the same reason as its pilot, and the answer names it for the player.
  const auto lost = checkRobotSave(nullptr, robot, 1, &held, true);
  EXPECT_EQ(lost.SolvedID, 0);
  EXPECT_EQ(lost.dsName, "Citadel");
  // The same list went into all four calls and is not cleared between them here.
  EXPECT_EQ(held.size(), 3u);
  EXPECT_NE(TeamSlotUseCasesToMessage(held), "");
}

TEST_F(TeamRules, SkillsOpenByLevelAndByQuest) {
  // Both calls write the history entry with UID 1, differing only in the quest type.
  const auto wonBy = [&](int32_t type) {
    store->UpdateQuestHistoryList(
        player.id,
        {make<QuestHistory>({.UID = 1, .questID = 7002, .ownerUID = player.id, .questType = type})});
  };
  EXPECT_TRUE(isPilotSkillOpened(0, 0, 1));
  // The level needed comes before the level reached, and reaching it exactly is enough.
  EXPECT_FALSE(isPilotSkillOpened(0, 30, 29));
  EXPECT_TRUE(isPilotSkillOpened(0, 30, 30));
  wonBy(0);
  EXPECT_FALSE(isPilotSkillOpened(7002, 0, 60)) << "a chapter's quest of that number is another";
  wonBy(1);
  EXPECT_TRUE(isPilotSkillOpened(7002, 0, 1));
}

}  // namespace
