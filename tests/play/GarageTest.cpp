// A player builds a robot of his own in the garage, and keeps the build.
#include "home/HomeStatus.h"
#include "home/menu/MenuPanel.h"
#include "robots/garage/AssemblyPanel.h"
#include "robots/garage/AssemblyParts.h"
#include "robots/garage/AssemblyScrollView.h"
#include "robots/garage/AssemblyUnit.h"
#include "robots/garage/AssemblyWeapon.h"
#include "robots/garage/Build.h"
#include "robots/garage/RobotSLPanel.h"
#include "robots/garage/UnitStatusPart.h"
#include "robots/rules/RobotChecking.h"
#include "tests/play/GameJourney.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "wire/player/inventory.h"
#include "wire/player/teams.h"

namespace {

class Garage : public GameJourney {
 protected:
  using Page = AssemblyPanel::nextPanel;
  const std::string ui = "UI Root (2D)/Camera/", garage = ui + "Assembly Panel/";
  const std::string edit = garage + "StatusPart/Left/Slide/", below = garage + "StatusPart/Low Left/Slide/";
  const std::string list = "dragPanel/Left/Slide/ListParent/Assembly Scroll View",
                    rows = list + "/View/Rows/item";
  const std::string builds = ui + "RobotSLPanel/";

  void enter() {
    press(ui + "Home Scene/Right/ButtonAssemebly");
    reachPage(Page::UnitPart);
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
    const auto& shown =
        AssemblyPanel::instance->object().find(list)->component<AssemblyScrollView>()->items();
    choose(static_cast<int>(std::ranges::find(shown, uid) - shown.begin()));
    EXPECT_EQ(AssemblyPanel::instance->m_assemblyUnit->selectUnitID, uid);
  }
  static Ptr<RobotInstance> robot(const std::string& name) {
    return DataManager::instance()->GetRobotInsList().first(
        [&](const RobotInstance& own) { return own.GroupName == name; });
  }
  static const RobotInstance& edited() { return *AssemblyPanel::instance->m_UnitStatusPart->Temp_RI; }
};

TEST_F(Garage, ARobotIsBuiltStoredLoadedAndTakenApart) {
  comeHome();
  enter();
  press(garage + "UnitPart/Low Left/Slide/Button New");
  reachPage(Page::StatusPart);
  press(below + "ButtoAuto");
  press(ui + "Auto Assembly Panel/Window/ConfirmButton");
  until([] { return edited().robotPartsBackpackUID != 0; }, "a proposal");
  const Build proposed = buildOf(edited());

  press(edit + "ButtonHand");
  reachPage(Page::PartsPart);
  int64_t arms = choose(0);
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
  typeName("Magpie");
  const Build built = buildOf(edited());
  for (int tap = 0; tap < 2; ++tap) AssemblyPanel::instance->m_UnitStatusPart->ButtonConfirm->click();
  until(
      [&] {
        const auto& box = SimpleMessageBoxPanel::instance;  // others lose what it takes
        if (box) KilnInternalAuto::simButtonTrigger(&box->ButtonOK->object());
        return !box && robot("Magpie");
      },
      "the saved robot");
  EXPECT_EQ(asked("RequestAssignRobot"), 1u);
  reachPage(Page::UnitPart);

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
  EXPECT_EQ(buildOf(edited()), built);
  confirm("StatusPart");
  answer(&SimpleMessageBoxPanel::ButtonOK);
  reachPage(Page::UnitPart);
  EXPECT_EQ(buildOf(*robot("Wayfarer")), built);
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

// The next change of a robot would close the garage over other edits.
TEST_F(Garage, StaysOpenWhenTheServerRefusesTheRobot) {
  comeHome();
  enter();
  confirm("UnitPart");
  reachPage(Page::StatusPart);
  AssemblyPanel::instance->m_UnitStatusPart->Temp_RI->weaponPlace3UID = 0;
  AssemblyPanel::instance->m_UnitStatusPart->Temp_RI->GroupName = std::string(65, 'x');
  HomeStatus::CallMenuEvent();
  answer(&SimpleMessageBoxPanel::ButtonOK);
  answerBox();
  EXPECT_EQ(said, "This name is too long.");
  reachPage(Page::StatusPart);
  EXPECT_FALSE(AssemblyPanel::instance->isQuit);
  HomeStatus::CallMenuEvent();
  answer(&SimpleMessageBoxPanel::Button3);
  until([] { return !AssemblyPanel::instance && MenuPanel::isShown(); }, "the way home");
}

}  // namespace
