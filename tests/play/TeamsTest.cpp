// A player arranges his teams, keeps one of them by name, and goes to battle with it.
#include "menu/MenuPanel.h"
#include "net/NetClient.h"
#include "quests/GoATKPart.h"
#include "robots/garage/AssemblyScrollView.h"
#include "teams/ATKUnitDetail.h"
#include "teams/GroupPanel.h"
#include "teams/TeamSLPanel.h"
#include "tests/play/GameJourney.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "wire/player/inventory.h"
#include "wire/player/teams.h"

namespace {

// Plays a player's way through the group panel by pressing widgets under fixed paths, and then
// compares the robots in the team slots that DataManager holds. The helpers that open a page wait
// until it can be used, so a test may press its widgets right after them. One test follows a team
// through a swap, a saved set, a restart and into battle; the other loses the answer to the
// assignment and has to get home all the same.
class Teams : public GameJourney {
 protected:
  using Page = GroupPanel::nextPanel;
  // The other two paths are built from ui, and members are initialised in the order of their
  // declaration, so ui has to stay first.
  const std::string ui = "UI Root (2D)/Camera/", teams = ui + "Group Panel/", sets = ui + "TeamSLPanel/";

  void enter() {
    press(ui + "Home Scene/Right/ButtonGroup");
    reachPage(Page::GroupPart);
  }
  // A page counts as reached once the panel stands, is active, has that page open, and neither a
  // blocker nor a cover lies over it. The instance is tested first because the terms after it
  // dereference it.
  void reachPage(Page page) {
    until(
        [&] {
          return GroupPanel::instance && GroupPanel::instance->object().isActive() &&
                 GroupPanel::instance->isOpen(page) && !BlockerScripts::isBlocking() && !isCovered();
        },
        "page " + std::to_string(static_cast<int>(page)));
  }
  void leaveByConfirming() {
    press(teams + "GroupPart/Right/Slide/Button Confirm");
    until([] { return !GroupPanel::instance && MenuPanel::isShown(); }, "the way home");
  }
  void chooseTeam(int number) { press(teams + "GroupPart/Top/Slide/Teams/Team " + std::to_string(number)); }
  // Leads from the group page to the unit page and back, so it has to begin on the former and
  // leaves the next press there.
  void chooseRobot(int place, const std::string& name) {
    press(teams + "GroupPart/Cards/Slide/Unit " + std::to_string(place) + "/Robot");
    reachPage(Page::UnitPart);
    const auto list = GroupPanel::instance->object().componentInChildren<AssemblyScrollView>();
    // The distance from the beginning is the row's number: the robot in third place gives 2 and so
    // item2. A robot that is not in the list gives the number of items, which is one past the last
    // row.
    const auto row = std::ranges::find(list->items(), robot(name)) - list->items().begin();
    press(teams + "UnitPart/Left/Slide/ListParent/Assembly Scroll View/View/Rows/item" + std::to_string(row));
    press(teams + "UnitPart/Low Right/Slide/Button Confirm");
    reachPage(Page::GroupPart);
  }
  // The condition itself presses the button. It turns true with the first press that is taken;
  // without a box it is false and is asked again.
  void answer() {
    until(
        [] {
          const auto& box = SimpleMessageBoxPanel::instance;
          return box && KilnInternalAuto::simButtonTrigger(&box->ButtonOK->object());
        },
        "a question");
  }
  // The result is dereferenced at once, so the name has to be that of a robot in the list.
  static int64_t robot(const std::string& name) {
    return DataManager::instance()->GetRobotInsList().first(&RobotInstance::GroupName, Text(name))->UID;
  }
  // The robots of a team, as the server has them.
  std::string robots(int32_t team) {
    std::string names;
    // Going by place first makes the names come in the team's order, whatever the order of the
    // slot list. Empty slots are passed over and each name is followed by a space, so a team
    // without robots gives an empty string.
    for (int32_t place = 0; place < 4; ++place)
      for (const auto& slot : DataManager::instance()->GetTeamSlotList())
        if (slot->teamNumber == team && slot->teamIndex == place && slot->robotID)
          names += DataManager::instance()
                       ->GetRobotInsList()
                       .first(&RobotInstance::UID, slot->robotID)
                       ->GroupName +
                   " ";
    return names;
  }
};

TEST_F(Teams, AreChangedKeptLoadedAndSentToBattle) {
  comeHome();
  enter();
  chooseRobot(1, "Citadel");  // of team 2, which gets Kestrel for it
  // Both teams stand in one condition, so the wait does not end on a swap that is half done.
  until([&] { return robots(1) == "Citadel Jackal Wayfarer " && robots(2) == "Kestrel "; }, "the swap");

  press(teams + "GroupPart/Left/Slide/Button Store");
  press(sets + "Left/List/View/Rows/item0");
  press(sets + "Low Right/Button Confirm");
  typeName("Heavy Three");
  answer();
  until([] { return !SimpleMessageBoxPanel::instance; }, "the end of the box");
  press(sets + "TitleBar/Button Backward");
  reachPage(Page::GroupPart);
  // An assertion that ends the test: without the one saved set, row item0 below would have nothing
  // to load.
  ASSERT_EQ(DataManager::instance()->GetTeamSettingSaveList().size(), 1u);

  // The team is chosen before the set, since the set goes to the team that is open when it is
  // loaded.
  chooseTeam(3);
  press(teams + "GroupPart/Left/Slide/Button Load");
  press(sets + "Left/List/View/Rows/item0");
  press(sets + "Low Right/Button Confirm");
  answer();
  reachPage(Page::GroupPart);
  leaveByConfirming();
  // The robots move instead of being doubled: what team 3 gets from the set is gone from team 1.
  EXPECT_EQ(robots(1), "");
  EXPECT_EQ(robots(3), "Citadel Jackal Wayfarer ");

  // The new run gets its lists afresh, so what holds after it was kept outside the client's
  // memory.
  restart();
  press(title + "buttonTouch");
  reach(Scenes::Home);
  until([] { return !isCovered(); }, "the cover");
  EXPECT_EQ(robots(3), "Citadel Jackal Wayfarer ");
  // A set refers to its robots by UID, hence the comparison with a UID and not with a name.
  EXPECT_EQ(DataManager::instance()
                ->GetTeamSettingSaveList()
                .first(&TeamSettingSave::Name, Text("Heavy Three"))
                ->Robot1UID,
            robot("Citadel"));

  const std::string hub = ui + "Mission Panel/";
  press(ui + "Home Scene/Right/ButtonMission");
  press(hub + "Topics/Slide/chapters/View/Rows/item0");
  press(hub + "Quests/List/dragPanel/View/Rows/item0");
  press(hub + "Helpers/Bottom/Side/ButtonSelf");
  press(hub + "GoATK Part/Top/Slide/Team 3");
  EXPECT_EQ(*GoATKPart::instance->m_atkUnit[0]->NameLabel->text, "Citadel");
  press(hub + "GoATK Part/Bottom/Slide/MissionPart/ButtonConfirm");
  reach(Scenes::Battle);
}

// The teams are saved, but the answer goes down with the connection.
TEST_F(Teams, AreLeftAlsoWhenTheAnswerWasLost) {
  comeHome();
  enter();
  // The fault has to be queued before the button sends the request that it waits for.
  server.faults.push_back({.request = "RequestAssignTeam", .kind = devserver::Fault::lose});
  press(teams + "GroupPart/Right/Slide/Button Confirm");
  until(
      [] {
        NetClient::instance()->SendMsg(make<RequestHeartbeat>());  // which notices
        return GameMain::logining == GameMain::loginStatus::None;
      },
      "the failure");
  answerBox();
  // The blocker is part of the condition, because the menu may be shown while a wait for the lost
  // answer still covers it.
  until([] { return !GroupPanel::instance && MenuPanel::isShown() && !BlockerScripts::isBlocking(); },
        "the way home");
}

}  // namespace
