// A player builds a robot of his own in the garage, and keeps the build.
#include "home/HomeStatus.h"
#include "menu/MenuPanel.h"
#include "robots/garage/AssemblyPanel.h"
#include "robots/garage/AssemblyParts.h"
#include "robots/garage/AssemblyScrollView.h"
#include "robots/garage/AssemblyUnit.h"
#include "robots/garage/AssemblyWeapon.h"
#include "robots/garage/Build.h"
#include "robots/garage/RobotNamePanel.h"
#include "robots/garage/RobotSLPanel.h"
#include "robots/garage/UnitStatusPart.h"
#include "robots/rules/AutoAssembly.h"
#include "rules/robots/RobotChecking.h"
#include "tests/play/GameJourney.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "wire/player/inventory.h"
#include "wire/player/teams.h"

#include <gmock/gmock.h>

namespace {

// Plays the garage from the home scene: choosing a robot, changing its parts, naming, saving and
// dismantling it, and storing builds to load into other robots. Changes are made on a working copy
// that edited() shows, while robot() looks up the stored robots by name, so tests compare the two
// to see what a save has done. The helpers follow the panel's pages: the robots, the chosen robot,
// its parts and weapons. Each page has to be reached before its buttons are pressed. Faults and a
// clock on the server bring about lost and late answers.
class Garage : public GameJourney {
 protected:
  using Page = AssemblyPanel::nextPanel;
  // Each path is built from those before it, so the order of declaration matters.
  const std::string ui = "UI Root (2D)/Camera/", garage = ui + "Assembly Panel/";
  const std::string edit = garage + "StatusPart/Left/Slide/", below = garage + "StatusPart/Low Left/Slide/";
  // These two start below the assembly panel and not at the root, because they also serve to
  // search within the panel. A press needs `garage` in front.
  const std::string list = "dragPanel/Left/Slide/ListParent/Assembly Scroll View",
                    rows = list + "/View/Rows/item";
  const std::string builds = ui + "RobotSLPanel/";

  void enter() {
    press(ui + "Home Scene/Right/ButtonAssemebly");
    reachPage(Page::UnitPart);
    // The page opens before a robot is selected, and confirming it needs one.
    until([] { return AssemblyPanel::instance->m_assemblyUnit->selectUnitID != 0; }, "the first choice");
  }
  void reachPage(Page page) {
    until(
        [&] {
          return AssemblyPanel::instance && AssemblyPanel::instance->isOpen(page) &&
                 !BlockerScripts::isBlocking() && !isCovered();
        },
        "page " + std::to_string(static_cast<int>(page)));
  }
  void confirm(const std::string& page) { press(garage + page + "/Low Right/Slide/Button Confirm"); }
  // The button is given as a member of the box, so that a test can take the third one as well.
  // Unlike answerSmallBox() it returns right after the press, and the box may still be there.
  void answer(const Ref<engine::Button> SimpleMessageBoxPanel::*button) {
    until(
        [&] {
          const auto& box = SimpleMessageBoxPanel::instance;
          return box && KilnInternalAuto::simButtonTrigger(&((*box).*button)->object());
        },
        "a question");
  }
  // Returns what the row shows.
  int64_t choose(int row) {
    const std::string path = rows + std::to_string(row);
    press(garage + path);
    return AssemblyPanel::instance->object().find(path)->component<ButtonAssemblyItem>()->itemID;
  }
  void chooseRobot(int64_t uid) {
    // The place in the list gives the row: the third robot is item2. A robot that is not in the
    // list gives a row past the end, and the press waits in vain.
    const auto& shown =
        AssemblyPanel::instance->object().find(list)->component<AssemblyScrollView>()->items();
    choose(static_cast<int>(std::ranges::find(shown, uid) - shown.begin()));
    EXPECT_EQ(AssemblyPanel::instance->m_assemblyUnit->selectUnitID, uid);
  }
  // Looks in the client's own list and gives null for an unknown name. Tests ask again after each
  // change, so they see the present state.
  static Ptr<RobotInstance> robot(const std::string& name) {
    return DataManager::instance()->GetRobotInsList().first(
        [&](const RobotInstance& own) { return own.GroupName == name; });
  }
  // The working copy, with changes that are not saved yet. Valid only while the garage is open;
  // buildOf() takes what has to be kept.
  static const RobotInstance& edited() { return *AssemblyPanel::instance->m_UnitStatusPart->Temp_RI; }
};

TEST_F(Garage, ARobotIsBuiltStoredLoadedAndTakenApart) {
  comeHome();
  enter();
  press(garage + "UnitPart/Low Left/Slide/Button New");
  reachPage(Page::StatusPart);
  press(below + "ButtoAuto");
  press(ui + "Auto Assembly Panel/Window/ConfirmButton");
  // The proposal arrives some frames after the press, and a backpack is the sign that it has been
  // filled in.
  until([] { return edited().robotPartsBackpackUID != 0; }, "a proposal");
  const Build proposed = buildOf(edited());

  press(edit + "ButtonHand");
  reachPage(Page::PartsPart);
  int64_t arms = choose(0);
  // If the first row is the part already proposed, the second is taken, so that the robot really
  // changes. Place 2 of a build is the arms, place 4 the first weapon.
  if (arms == proposed[2]) arms = choose(1);
  confirm("PartsPart");
  reachPage(Page::StatusPart);
  EXPECT_EQ(edited().robotPartsHandUID, arms);

  press(edit + "Weapons/ButtonWeapon1");
  reachPage(Page::WeaponPart);
  int64_t weapon = choose(0);
  if (weapon == proposed[4]) weapon = choose(1);
  confirm("WeaponPart");
  reachPage(Page::StatusPart);
  EXPECT_EQ(edited().weaponPlace1UID, weapon);

  press(garage + "StatusPart/Top/Slide/Robot/RobotInSlotStatusPanel/Pen");
  typeName<RobotNamePanel>("Magpie");
  // Taken before the save, to be compared with what the server gives back after the restart.
  const Build built = buildOf(edited());
  // Two clicks with no frame in between, past the waiting of pressButton(): an impatient player
  // must still cause a single request, which is counted below.
  for (int tap = 0; tap < 2; ++tap) AssemblyPanel::instance->m_UnitStatusPart->ButtonConfirm->click();
  // The number of questions depends on where the parts came from, so each is confirmed as it
  // comes. It ends when no box is left and the robot is in the list.
  until(
      [&] {
        const auto& box = SimpleMessageBoxPanel::instance;  // others lose what it takes
        if (box) KilnInternalAuto::simButtonTrigger(&box->ButtonOK->object());
        return !box && robot("Magpie");
      },
      "the saved robot");
  EXPECT_EQ(asked("RequestAssignRobot"), 1u);
  reachPage(Page::UnitPart);

  // A new client has nothing in memory, so the robot it shows must come from what was saved.
  restart();
  press(title + "buttonTouch");
  reach(Scenes::Home);
  until([] { return !isCovered(); }, "the cover");
  ASSERT_TRUE(robot("Magpie"));
  EXPECT_EQ(buildOf(*robot("Magpie")), built);

  // He stores the build...
  enter();
  chooseRobot(robot("Magpie")->UID);
  confirm("UnitPart");
  reachPage(Page::StatusPart);
  press(below + "SettingSaveButton");
  press(builds + "Left/List/View/Rows/item0");
  press(builds + "Low Right/Button Confirm");
  typeName("Scout");
  answer(&SimpleMessageBoxPanel::ButtonOK);
  // Storing a build leaves the list of builds open, while loading one closes it by itself further
  // down.
  press(builds + "TitleBar/Button Backward");
  until([] { return !RobotSLPanel::instance; }, "the end of the builds");
  press(garage + "StatusPart/Top/Slide/Button Backward");
  reachPage(Page::UnitPart);

  // ...loads it into another robot...
  const int64_t other = robot("Wayfarer")->UID;
  chooseRobot(other);
  confirm("UnitPart");
  reachPage(Page::StatusPart);
  press(below + "SettingLoadButton");
  press(builds + "Left/List/View/Rows/item0");
  press(builds + "Low Right/Button Confirm");
  answer(&SimpleMessageBoxPanel::ButtonOK);
  until([] { return !RobotSLPanel::instance; }, "the end of the builds");
  // So far the build is only in the working copy. The stored robot changes with the confirmation
  // that follows.
  EXPECT_EQ(buildOf(edited()), built);
  confirm("StatusPart");
  answer(&SimpleMessageBoxPanel::ButtonOK);
  reachPage(Page::UnitPart);
  EXPECT_EQ(buildOf(*robot("Wayfarer")), built);
  // Each part exists once. Saving them on Wayfarer takes them from Magpie, which is left with an
  // empty build.
  EXPECT_EQ(buildOf(*robot("Magpie")), Build{});

  // ...and takes the first one apart.
  chooseRobot(robot("Magpie")->UID);
  press(garage + "UnitPart/Low Left/Slide/Button Dismantle");
  answerBox();
  until([] { return !robot("Magpie"); }, "its end");
  reachPage(Page::UnitPart);
  press(garage + "UnitPart/Top/Slide/Button Backward");
  until([] { return !AssemblyPanel::instance && MenuPanel::isShown(); }, "the way home");
}

TEST_F(Garage, ARobotThatCannotFightIsSavedAndSaysWhy) {
  comeHome();
  // Both ends are included. A text that is missing comes back as its own key, so for fault 7 the
  // words must differ from "[UNFIT0007]".
  for (auto fault = static_cast<int32_t>(Common::RobotError::OVER_LIMIT_ITEM);
       fault <= static_cast<int32_t>(Common::RobotError::WEAPON_OVERLOADING); ++fault) {
    const std::string key = engine::formatText("[UNFIT{0:0000}]", fault);
    EXPECT_NE(Localize::Get(key), key) << "no words";
  }
  enter();
  // The body is Citadel's, so saving it on Kestrel brings a question about the loss first.
  const int64_t kestrel = robot("Kestrel")->UID, body = robot("Citadel")->robotPartsBodyUID;
  chooseRobot(kestrel);
  // The label counts only while it is shown; a robot that is fit for battle gives an empty text.
  const auto reasons = [&] {
    const auto part =
        AssemblyPanel::instance->object().find("UnitPart/Top/Slide/Robot/RobotInSlotStatusPanel/Unfit");
    return part->isActive() ? *part->componentInChildren<engine::Label>()->text : "";
  };
  EXPECT_EQ(reasons(), "");
  confirm("UnitPart");
  reachPage(Page::StatusPart);
  AssemblyPanel::instance->m_UnitStatusPart->Temp_RI->robotPartsBodyUID = body;  // asks for its own series
  // The second reason: the robot is still in a team but nobody flies it. Changed in the client's
  // own data, without asking the server.
  DataManager::instance()->GetTeamSlotList().first(&TeamSlot::robotID, kestrel)->pilotUID = 0;
  confirm("StatusPart");
  answerSmallBox();  // Citadel loses it
  // The two boxes follow each other at once, which answerSmallBox() allows for. This one gives the
  // reasons.
  const std::string told = answerSmallBox();
  reachPage(Page::UnitPart);
  // The robot is saved although it cannot fight.
  EXPECT_EQ(robot("Kestrel")->robotPartsBodyUID, body);
  EXPECT_THAT(reasons(),
              testing::AllOf(testing::HasSubstr("its own series"), testing::HasSubstr("no pilot in Team 1")));
  // The box and the robots' page must give the same reasons in the same words.
  EXPECT_THAT(told, testing::EndsWith(reasons()));
}

// The next change of a robot would close the garage over other edits.
TEST_F(Garage, StaysOpenWhenTheServerRefusesTheRobot) {
  comeHome();
  enter();
  confirm("UnitPart");
  reachPage(Page::StatusPart);
  // An edit besides the name, which would be lost if the garage closed after the refusal.
  AssemblyPanel::instance->m_UnitStatusPart->Temp_RI->weaponPlace3UID = 0;
  // The server refuses a name of 65 characters, and the client lets it pass.
  AssemblyPanel::instance->m_UnitStatusPart->Temp_RI->GroupName = std::string(65, 'x');
  // The player wants to leave through the menu, is asked about his changes and chooses to save
  // them.
  HomeStatus::CallMenuEvent();
  answer(&SimpleMessageBoxPanel::ButtonOK);
  answerBox();
  EXPECT_EQ(said, "This name is too long.");
  reachPage(Page::StatusPart);
  // The refusal must also call off the leaving. Were the wish still noted, the next successful
  // change would carry it out.
  EXPECT_FALSE(AssemblyPanel::instance->isQuit);
  HomeStatus::CallMenuEvent();
  // The name is still too long and saving would be refused again, so he leaves by the third
  // button.
  answer(&SimpleMessageBoxPanel::Button3);
  until([] { return !AssemblyPanel::instance && MenuPanel::isShown(); }, "the way home");
}

// The server has built the robot, but its answer goes down with the connection.
TEST_F(Garage, ANewRobotWhoseAnswerWasLostIsBuiltOnce) {
  comeHome();
  // Counted before anything is built, so that a second robot from the repeated request would show.
  const size_t before = DataManager::instance()->GetRobotInsList().size();
  enter();
  press(garage + "UnitPart/Low Left/Slide/Button New");
  reachPage(Page::StatusPart);
  press(below + "ButtoAuto");
  press(ui + "Auto Assembly Panel/Window/ConfirmButton");
  until([] { return edited().robotPartsBackpackUID != 0; }, "a proposal");
  const Build built = buildOf(edited());
  // The name is copied, as it is the only way to find the new robot: its ID was in the answer that
  // got lost.
  const std::string name = edited().GroupName;
  server.faults.push_back({.request = "RequestAssignRobot", .kind = devserver::Fault::lose});
  confirm("StatusPart");
  // A heartbeat goes out on each frame until the client finds the connection broken and its login
  // state falls back to None.
  until(
      [] {
        NetClient::instance()->SendMsg(make<RequestHeartbeat>());  // which notices
        return GameMain::logining == GameMain::loginStatus::None;
      },
      "the failure");
  // Confirming the box makes the client connect and send the request again.
  answerBox();
  until([&] { return robot(name) != nullptr; }, "the new robot");
  reachPage(Page::UnitPart);
  // Two requests but one more robot: the server must know the second for a repetition and not
  // build again.
  EXPECT_EQ(asked("RequestAssignRobot"), 2u);
  EXPECT_EQ(DataManager::instance()->GetRobotInsList().size(), before + 1);
  EXPECT_EQ(buildOf(*robot(name)), built);
}

TEST_F(Garage, TheBackKeyClosesOnlyWhatLiesOnTop) {
  // Presses the back key on frames 0, 50, 100 and so on, at most ten times, because a press may
  // come while a panel is still opening. The goal is looked at before each press, so no further
  // press reaches what lies beneath.
  const auto goBack = [this](const std::function<bool()>& isGone, const std::string& what) {
    for (int i = 0; i < 500 && !isGone(); ++i, frame())
      if (i % 50 == 0) engine::module<engine::Input>().backPressed.raise();  // every second
    EXPECT_TRUE(isGone()) << what;
  };
  const auto isNamed = [] { return !SimpleInputBox::instance; };
  comeHome();
  enter();
  confirm("UnitPart");
  reachPage(Page::StatusPart);
  press(below + "ButtoAuto");
  until([] { return AutoAssembly::instance != nullptr; }, "auto-assembly");
  goBack([] { return !AutoAssembly::instance; }, "auto-assembly");
  press(garage + "StatusPart/Top/Slide/Robot/RobotInSlotStatusPanel/Pen");
  until([] { return RobotNamePanel::instance != nullptr; }, "the robot's name");
  goBack([] { return !RobotNamePanel::instance; }, "the robot's name");
  // The key that closed the name must not have reached the page below.
  EXPECT_TRUE(AssemblyPanel::instance->isOpen(Page::StatusPart));

  press(below + "SettingSaveButton");
  press(builds + "Left/List/View/Rows/item0");
  press(builds + "Low Right/Button Confirm");
  until([] { return SimpleInputBox::instance != nullptr; }, "the build's name");
  goBack(isNamed, "the build's name");
  EXPECT_TRUE(RobotSLPanel::instance);
  // Going back from the name must not store the build under an empty or a former name.
  EXPECT_EQ(asked("RequestSaveRobotSet"), 0u);
  goBack([] { return !RobotSLPanel::instance; }, "the builds");
  EXPECT_TRUE(AssemblyPanel::instance->isOpen(Page::StatusPart));
  // With nothing left on top, the key leads back page by page: from the robot to the list, then
  // out of the garage.
  goBack([] { return AssemblyPanel::instance->isOpen(Page::UnitPart); }, "the robot");
  goBack([] { return !AssemblyPanel::instance; }, "the garage");
}

// A late answer would throw the player out of the robot that he has begun meanwhile.
TEST_F(Garage, NothingElseCanBeBegunWhileARobotIsTakenApart) {
  comeHome();
  enter();
  chooseRobot(robot("Wayfarer")->UID);
  const engine::TimeSpan second(0, 0, 1);
  // The server's clock is stopped at this moment. The answer is held back by one second, so it
  // cannot fall due until the test moves the clock, however slow the machine is.
  const engine::DateTime now = server.utcNow();
  server.utcNow = [=] { return now; };
  server.faults.push_back({.request = "RequestAssignRobot", .kind = devserver::Fault::delay, .by = second});
  press(garage + "UnitPart/Low Left/Slide/Button Dismantle");
  answerBox();
  // Waits until the request has been sent, so that the frames below fall between it and its
  // answer.
  until([&] { return asked("RequestAssignRobot") == 1; }, "the request");
  for (int i = 0; i < 20; ++i, frame())
    EXPECT_FALSE(KilnInternalAuto::ClickIfExist(garage + "UnitPart/Low Left/Slide/Button New"));
  // One second later by the server's clock: the answer is due and the robot can go.
  server.utcNow = [=] { return now + second; };
  until([] { return !robot("Wayfarer"); }, "its end");
  press(garage + "UnitPart/Low Left/Slide/Button New");  // free again
  reachPage(Page::StatusPart);
}

}  // namespace
