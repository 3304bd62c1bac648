/*
 * Checks what a robot carries, whether a part or weapon is held by another robot, and whether that
 * robot is away with its team. Robot 101 holds the things and robot 100 is empty. A thing only
 * held can still be taken, but once team slots and a running expedition tie its robot down it
 * cannot. The remaining tests cover the warnings built on this, the places for saved builds and
 * the numbering of slots.
 */
#include "rules/robots/AssemblyCommon.h"
#include "rules/war/NationWarCommon.h"
#include "tests/robots/rules/RobotsTest.h"
#include "wire/battle/expeditions.h"
#include "wire/battle/stronghold.h"
#include "wire/master/stories.h"
#include "wire/player/teams.h"

using WarInUseStatus = NationWarCommon::WarInUseStatus;

namespace {

class AssemblyCommonTest : public RobotsTest {
 protected:
  AssemblyCommonTest() {
    logIn();
    addWeapon(1).Loading = 3;
    addWeapon(2).AdditionalPartID = 20;
    addPart(20, 0).WeaponLoad = 5;
    publish();
    store->UpdateRobotInsList(ownUID, {robot(100, {0, 0, 0, 0}), robot(101, {1, 2, 3, 4}, {1, 2, 0})});
  }
  // Two records are needed: the slot puts robot 101 into the team, and the expedition with the
  // same team number sends that team out.
  void sendTeamOut(int32_t teamNumber) {
    store->UpdateTeamSlotList(ownUID, {make<TeamSlot>({.teamNumber = teamNumber, .robotID = 101})});
    store->UpdateNormalSaveList(ownUID,
                                {make<NormalExpeditionData>({.UID = 1, .TeamID = teamNumber, .Status = 1})});
  }
};

TEST_F(AssemblyCommonTest, AdditionalPartsRaiseWhatARobotCarries) {
  // The pair is the weight carried and the weight that can be borne. Two weapons of 3 make 6. With
  // weapon 2 its additional part bears 5 more, so 4 becomes 9, and the unknown weapon 99 adds
  // nothing.
  EXPECT_EQ(AssemblyCommon::RobotgetLoad(*robot(1, {1, 2, 3, 4}, {1, 1, 0})), (Pair<int32_t, int32_t>{6, 4}));
  EXPECT_EQ(AssemblyCommon::RobotgetLoad(*robot(1, {1, 2, 3, 4}, {1, 2, 99})),
            (Pair<int32_t, int32_t>{3, 9}));
  EXPECT_EQ(AssemblyCommon::RobotgetLoad(*robot(1, {})), (Pair<int32_t, int32_t>{}));
}

TEST_F(AssemblyCommonTest, AThingOnAnotherRobotIsFreeUntilThatRobotIsAway) {
  // The second argument is the robot that asks, and what it holds itself is no conflict. -1 stands
  // for none of them.
  EXPECT_FALSE(AssemblyCommon::checkPartSave(3, 101).Robot);
  EXPECT_FALSE(AssemblyCommon::checkPartSave(0, -1).Robot);  // others have empty slots, too

  const auto held = AssemblyCommon::checkWeaponSave(1, -1);
  EXPECT_EQ(held.Robot->UID, 101);
  EXPECT_EQ(held.usedIn, AssemblyCommon::RobotPri::Weapon1);
  EXPECT_EQ(held.dsName, "weapon1");
  EXPECT_EQ(held.SolvedID, 1);

  sendTeamOut(4);
  const auto away = AssemblyCommon::checkPartSave(3, -1);
  EXPECT_EQ(away.warInUse, WarInUseStatus::NormalExpedition);
  // SolvedID names the thing that may be taken; it was 1 while robot 101 stayed at home and is 0
  // now.
  EXPECT_EQ(away.SolvedID, 0);
}

TEST_F(AssemblyCommonTest, OnlyNormalTeamsTakeTheirRobotsAlong) {
  sendTeamOut(5);
  EXPECT_EQ(AssemblyCommon::checkPartSave(3, -1).warInUse, WarInUseStatus::None);
}

TEST_F(AssemblyCommonTest, TheStrongholdWarCountsBeforeExpeditions) {
  sendTeamOut(1);
  auto expeditions = make<ExpeditionDataList>();
  // A finished expedition still binds its team until the report is read. After that the normal
  // expedition, which ran all the time, comes to light.
  expeditions->expeditionList = {make<ExpeditionData>({.UID = 1, .teamslotNumber = 1, .finish = 1})};
  store->UpdateExpeditionDataList(expeditions);
  EXPECT_EQ(AssemblyCommon::checkPartSave(3, -1).warInUse, WarInUseStatus::Expedition);
  expeditions->expeditionList[0]->warReportRead = 1;
  store->UpdateExpeditionDataList(expeditions);
  EXPECT_EQ(AssemblyCommon::checkPartSave(3, -1).warInUse, WarInUseStatus::NormalExpedition);
}

TEST_F(AssemblyCommonTest, WarningsNameWhatIsAwayOrWhenForcedAllThatIsHeld) {
  const auto wanted = robot(100, {1, 0, 0, 0}, {1, 0, 0});
  EXPECT_EQ(AssemblyCommon::checkRobotPartIsUsedByOtherRobot(*wanted, false), "");
  EXPECT_NE(AssemblyCommon::checkRobotPartIsUsedByOtherRobot(*wanted, true), "");
  // A robot is not warned about its own parts, even when forced.
  EXPECT_EQ(AssemblyCommon::checkRobotPartIsUsedByOtherRobot(*robot(101, {1, 2, 3, 4}), true), "");
  sendTeamOut(2);
  EXPECT_NE(AssemblyCommon::checkRobotPartIsUsedByOtherRobot(*wanted, false), "");
}

// Screens make a row for each.
TEST_F(AssemblyCommonTest, PlacesForSavedBuildsAreAsManyAsTheServerSaysWithinReason) {
  store->OnRequestDataReply(0);
  // The number told is held between 0 and 1000.
  for (const auto& [told, places] : {std::pair<int64_t, int32_t>{20, 20}, {1 << 30, 1000}, {-1, 0}}) {
    data->globalVarList = {make<GVariable>({.varType = "RobotSaveSettingMax", .value = told})};
    publish();
    EXPECT_EQ(AssemblyCommon::getRobotSaveSettingMax(), places);
  }
}

TEST_F(AssemblyCommonTest, SlotsAreNumberedThroughPartsAndWeapons) {
  const auto built = robot(1, {11, 12, 13, 14}, {21, 22, 23});
  // Parts take 0 to 3 and weapons go on from 4. A part's UID is not found among the weapons, and a
  // missing robot gives -1 as well.
  EXPECT_EQ(AssemblyCommon::FindPartPos(14, built), 3);
  EXPECT_EQ(AssemblyCommon::FindWeaponPos(21, built), 4);
  EXPECT_EQ(AssemblyCommon::FindWeaponPos(14, built), -1);
  EXPECT_EQ(AssemblyCommon::FindPartPos(0, nullptr), -1);
}

}  // namespace
