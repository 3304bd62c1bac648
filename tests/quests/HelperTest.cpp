// Robots that others lend.
#include "battle/sync/BattleRecord.h"
#include "core/Common.h"
#include "quests/ButtonMissionHelper.h"
#include "quests/GoATKPart.h"
#include "quests/HelperDetailPanel.h"
#include "quests/HelperPart.h"
#include "robots/garage/UnitDetail.h"
#include "teams/ATKUnitDetail.h"
#include "tests/quests/HubTest.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "wire/master/parts.h"
#include "wire/player/friends.h"
#include "wire/player/inventory.h"

namespace {

// Follows lent robots from the store through the helper page to the sortie page and into
// Common::helper. The fixture builds such robots from an account id and part ids, and shown looks
// up a button in the list of the current hub. The list is filled from the store, so a test hands
// over its robots and lets frames pass before it reads a row. The class of a weight is checked
// without a hub.
class Helpers : public HubTest {
 protected:
  // Both names are colour codes, so that a label which took them as colours would show something
  // other than the text compared below.
  static Ptr<HelperRobot> robot(int64_t owner, std::initializer_list<int32_t> parts) {
    const auto made = make<HelperRobot>({.acctID = owner,
                                         .Nickname = "[ff0000]",
                                         .pilot = make<PilotInstance>({.UID = 1, .pilotID = 1004, .LV = 9}),
                                         .robotGroupName = "[00ff00]"});
    for (const int32_t part : parts)
      made->robotParts.push_back(make<RobotPartsInstance>({.robotPartsID = part, .LV = 1}));
    return made;
  }
  const ButtonMissionHelper& shown(int index = 0) {
    return *row("Helpers/List/list", index).component<ButtonMissionHelper>();
  }
};

TEST_F(Helpers, AreChosenByTapAndShownWhenHeld) {
  MissionPanel& hub = open(1001);
  press(row(quests, 0));
  EXPECT_FALSE(hub.m_Helper->emptyLabel->object().isActive()) << "who lends is not known yet";
  // An empty list is an answer too: it turns the label on, which stays off as long as no list has
  // come.
  store->UpdateHelperList({});
  EXPECT_TRUE(hub.m_Helper->emptyLabel->object().isActive());
  store->UpdateHelperList({robot(50, {301, 302}), robot(51, {})});  // one has no robot to lend
  // Two were handed over, but the one without parts gets no row, so a single entry is left.
  frames(2);
  EXPECT_EQ(hub.m_Helper->list->Data().size(), 1);

  const engine::Vec2 place = pixelOf(shown().object());
  // Held without a release for 30 frames, which opens the details instead of choosing the robot.
  input.press(0, place);
  frames(30);
  EXPECT_TRUE(hub.m_HelperDetailPanel->object().isActiveSelf());
  const auto& title = hub.m_HelperDetailPanel->m_unitDetail->nameLabel;
  EXPECT_EQ(title->shownText(), "[00ff00]") << "what players write is no colour";
  input.release(0);
  frames(3);
  EXPECT_EQ(hub.getNowPage(), MissionPanel::Pages::Helper);  // the end of that was no tap
  hub.m_HelperDetailPanel->hide();
  frames(25);
  tap(shown().object());
  EXPECT_EQ(hub.getNowPage(), MissionPanel::Pages::ATK);
  const ATKUnitDetail& card = *hub.m_GoATK->friendUnit;
  EXPECT_EQ(card.NameLabel->shownText(), "[00ff00]");
  EXPECT_FALSE(card.AccountNameLabel->colorCodes);
  // Has to stop the test on failure, as the lines below read through the pointer.
  ASSERT_TRUE(Common::helper);
  EXPECT_EQ(Common::helper->helperID, 50);
  EXPECT_EQ(Common::helper->pilotLV, 9);
  EXPECT_EQ(Common::helper->robotLandform, 2);
}

TEST_F(Helpers, WhoIsGoneByThenHelpsNobody) {
  // This test hands no list of lent robots to the store, so the id has nobody to stand for.
  HelperPart::RecordHelper(50);
  EXPECT_FALSE(Common::helper);
}

TEST_F(Helpers, FriendsEarnPointsOnceADay) {
  const int64_t now = ServerClock::GetUTCNow();
  struct Case {
    int32_t relation;
    int64_t lent;
    const char *logo, *label;
  };
  // A friend who lent 60 seconds ago has no points to give, for at noon that is still today. After
  // 86400 seconds, one full day, the label is back. Relation 1 has another logo and another label.
  for (const Case& test : {Case{2, now - 60, "friend", ""},
                           {2, now - 86400, "friend", "[10252]"},
                           {1, now - 86400, "non_friend", "[10251]"}}) {
    store->UpdateFriendDataSync(
        make<FriendDataSync>({.friendList = {make<FriendRecord>({.UID = 1,
                                                                 .ownerID = ownUID,
                                                                 .target_id = 50,
                                                                 .relationType = test.relation,
                                                                 .targetRobotLastLendTime = test.lent})}}));
    // Both updates come before the hub is opened anew, so the button is built from the record of
    // this case.
    store->UpdateHelperList({robot(50, {101})});
    open(1001);
    press(row(quests, 0));
    EXPECT_EQ(*shown().FdPtLogo->sprite, test.logo);
    EXPECT_EQ(*shown().FdPtLabel->text, test.label);
  }
}

// Nothing carried is a class of its own, and a bound belongs to the lower class: 10 is still class
// 1, while 11 is class 2.
TEST(HelperWeight, HasBoundsOfItsOwn) {
  for (const auto& [load, weight] : {std::pair{0, 0}, {1, 1}, {10, 1}, {11, 2}, {20, 2}, {21, 3}})
    EXPECT_EQ(ButtonMissionHelper::weightClass(load), weight) << load;
}

}  // namespace
