// The garage's pages for a newcomer, without a connection.
#include "core/prelude.h"
#include "home/HomeStatus.h"
#include "pilots/SkillGrid.h"
#include "robots/garage/AssemblyDetail.h"
#include "robots/garage/AssemblyPanel.h"
#include "robots/garage/AssemblyParts.h"
#include "robots/garage/AssemblyScrollView.h"
#include "robots/garage/AssemblyUnit.h"
#include "robots/garage/AssemblyWeapon.h"
#include "robots/garage/Build.h"
#include "robots/garage/ButtonParts.h"
#include "robots/garage/ButtonUnit.h"
#include "robots/garage/ButtonWeapon.h"
#include "robots/garage/RobotSLPanel.h"
#include "robots/garage/RobotWeighPanel.h"
#include "robots/garage/UnitStatusPart.h"
#include "robots/garage/UnitWeaponDetail.h"
#include "robots/garage/WeaponTips.h"
#include "robots/models/ShowingUnit.h"
#include "robots/rules/AutoAssembly.h"
#include "rules/robots/AssemblyCommon.h"
#include "tests/devserver/Newcomer.h"
#include "tests/ui/fixture.h"
#include "ui/lists/InfiniteItemBehavior.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/MessageBoxPanel.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "wire/battle/expeditions.h"
#include "wire/master/skills.h"
#include "wire/player/inventory.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;
using Page = AssemblyPanel::nextPanel;

class GaragePages : public UiTest {
 protected:
  // Members are initialised in the order of their declaration, so the newcomer must stay above
  // kestrel, whose initialiser looks through the robot list.
  Newcomer newcomer;
  const int64_t kestrel = DataManager::instance()
                              ->GetRobotInsList()
                              .first([](const RobotInstance& own) { return own.GroupName == "Kestrel"; })
                              ->UID;

  GaragePages() {
    root->find("Camera")->component<engine::Camera>()->near = -1000;  // screens stand where it does
    AssemblyPanel::Create(*root->find("Camera"), true);
    frames(25);
  }
  static AssemblyPanel& garage() { return *AssemblyPanel::instance; }
  static UnitStatusPart& edit() { return *garage().m_UnitStatusPart; }
  // Takes the way a player takes, choosing the robot and then its edit button, and waits until the
  // slide is over. Tests that need to act during the slide click for themselves.
  void open(int64_t uid) {
    garage().m_assemblyUnit->UnitClick(uid);
    garage().m_assemblyUnit->chooseOnClick();
    frames(25);
  }
  static std::vector<Ref<InfiniteItemBehavior>> rows() {
    return garage().ListParent->componentInChildren<InfiniteListPopulator>(true)->getAllChild();
  }
  // Leaves the finger down, so that a test can change things beneath it. Each call needs a letGo,
  // or the press would last into the steps that follow.
  void hold(const Object& object) {  // longer than a tap
    input.press(0, pixelOf(object));
    frames(16);
  }
  void letGo() {
    input.release(0);
    frames(40);
  }
};

TEST_F(GaragePages, AWeaponStandsInOneSlotAndNoneIsLeftOpenBeforeIt) {
  using enum AssemblyWeapon::WeaponEnum;
  struct Case {
    std::array<int64_t, 3> before;
    AssemblyWeapon::WeaponEnum slot;
    int64_t chosen;
    std::array<int64_t, 3> after;
  };
  open(kestrel);
  // The chosen weapon leaves its old slot, then the gaps close. In the first case 22 moves from
  // slot 2 to slot 1, which leaves {22, 0, 68} and then {22, 68, 0}. Choosing 0 empties a slot,
  // with the same outcome in the second case. In the third, 24 is meant for slot 3 but moves up,
  // as slot 2 is open. In the last, 24 stood in two slots and keeps only one.
  for (const auto& [before, slot, chosen, after] :
       {Case{{21, 22, 68}, Weapon1, 22, {22, 68, 0}}, Case{{21, 22, 68}, Weapon1, 0, {22, 68, 0}},
        Case{{21, 0, 0}, Weapon3, 24, {21, 24, 0}}, Case{{21, 22, 68}, Weapon3, 21, {22, 21, 0}},
        Case{{21, 24, 24}, Weapon1, 25, {25, 24, 0}}}) {
    const auto robot = make<RobotInstance>({.UID = kestrel,
                                            .weaponPlace1UID = before[0],
                                            .weaponPlace2UID = before[1],
                                            .weaponPlace3UID = before[2]});
    AssemblyWeapon& list = *garage().m_assemblyWeapon;
    // The list is set up within the change of page, with a robot made for this case alone, so no
    // case inherits the slots of another.
    garage().change(Page::WeaponPart, [&] { list.init(robot, slot); });
    frames(25);
    list.onItemClick(chosen);
    list.ButtonApply->click();
    frames(25);
    // Applying writes into the very robot that was handed to init, so it can be read here
    // directly.
    EXPECT_THAT((std::array{robot->weaponPlace1UID, robot->weaponPlace2UID, robot->weaponPlace3UID}),
                testing::ElementsAreArray(after));
  }
}

TEST_F(GaragePages, AnAnswerThatComesAfterItsPageHasGoneLeavesTheGarageInOrder) {
  open(kestrel);
  // Makes the working copy differ from the stored robot, since otherwise going back would ask
  // nothing.
  edit().Temp_RI->weaponPlace1UID = 0;
  edit().ButtonBackward->click();
  frames(5);
  ASSERT_TRUE(SimpleMessageBoxPanel::instance);
  DataManager::robotListUpdatedEvent();  // ends the edit
  frames(25);
  // The question has outlived the edit it was about. Its answer must not bring back the status
  // page or act on a robot that is no longer being edited.
  SimpleMessageBoxPanel::instance->Button3->click();
  frames(25);
  EXPECT_TRUE(garage().isOpen(Page::UnitPart));
  EXPECT_TRUE(garage().UnitPart->isActive());
  EXPECT_FALSE(garage().StatusPart->isActive());
}

TEST_F(GaragePages, RobotsThatChangeDuringASlideAreShownAfterIt) {
  garage().m_assemblyUnit->UnitClick(kestrel);
  garage().m_assemblyUnit->chooseOnClick();
  // Three frames are too few for the slide to end, so the update arrives in the middle of it.
  frames(3);
  DataManager::robotListUpdatedEvent();
  // The update must not switch pages at once. It is kept until the slide has ended, and only then
  // does the list come back.
  EXPECT_TRUE(garage().isOpen(Page::StatusPart));
  frames(50);
  EXPECT_TRUE(garage().isOpen(Page::UnitPart));
  EXPECT_TRUE(garage().dragPanel->isActive());
}

TEST_F(GaragePages, TheGaugeShowsCapacityAndWhatAChangeCostsOfIt) {
  const auto gauge = RobotWeighPanel::Create(*root);
  // Counts the gauge's sprites by their name. A name that does not occur reads as 0, so a missing
  // colour shows up as a wrong number.
  const auto points = [&] {
    std::map<std::string, int32_t> count;
    for (const auto& point : gauge->Load_Grid->componentsInChildren<engine::Sprite>())
      ++count[*point->sprite];
    return count;
  };
  const auto robot = garage().robot(kestrel);
  const int32_t capacity = AssemblyCommon::RobotgetLoad(*robot).Value;
  gauge->updateLoad(*robot, nullptr);
  EXPECT_EQ(points()[RobotWeighPanel::getLoadNameAsLoad(1)], capacity);

  // A copy, so that the robot in the garage keeps its backpack and can serve as the one to compare
  // with.
  auto lighter = *robot;
  lighter.robotPartsBackpackUID = 0;
  const int32_t left = AssemblyCommon::RobotgetLoad(lighter).Value;
  // If the backpack added no capacity, the two gauges would look the same and the checks below
  // would prove nothing.
  ASSERT_LT(left, capacity);
  gauge->updateLoad(lighter, robot);
  EXPECT_EQ(points()[RobotWeighPanel::getLoadNameAsLoad(1)], left);
  // What the change costs has a sprite of its own, so both kinds of points together still make up
  // the old capacity.
  EXPECT_EQ(points()["weight-counter_0008_Shape-3-copy-2"], capacity - left);
}

TEST_F(GaragePages, AnOldQuestionDoesNotCloseTheGarageOverLaterChanges) {
  open(kestrel);
  edit().Temp_RI->weaponPlace1UID = 0;
  // Leaving with an unsaved change brings up a question instead of closing the garage.
  AssemblyPanel::HidePanel();
  frames(5);
  ASSERT_TRUE(SimpleMessageBoxPanel::instance);
  DataManager::robotListUpdatedEvent();  // ends the edit
  frames(25);
  // This agrees to a question whose edit has already ended. The wish to leave must have ended with
  // it, or the update below would close the garage.
  SimpleMessageBoxPanel::instance->ButtonOK->click();
  frames(25);
  DataManager::robotListUpdatedEvent();
  frames(40);
  EXPECT_TRUE(AssemblyPanel::instance);
}

TEST_F(GaragePages, TheRobotStandsAsBeforeOnceAPartWasChosen) {
  open(kestrel);
  // It is the parent of the robot's holder that turns, so its rotation is the one to compare.
  const Object& stand = *garage().m_showingUnit->UnitParent->parent();
  const auto facing = [&] { return stand.localRotation() * engine::Vec3(0, 0, 1); };
  const engine::Vec3 before = facing();
  for (const auto& slot : {edit().ButtonBack, edit().ButtonHand}) {
    slot->click();
    frames(25);
    garage().m_assemblyParts->ButtonBackward->click();
    frames(25);
    // For two directions of length 1 the dot product is the cosine of the angle between them, so
    // 0.99 allows about 8 degrees.
    EXPECT_GT(dot(facing(), before), 0.99f) << slot->object().name();
  }
}

TEST_F(GaragePages, ASlowTapChoosesARobotToo) {
  const int64_t before = garage().m_assemblyUnit->selectUnitID;
  const auto all = rows();
  // Rows can be inactive, so only one that is shown and names another robot will do.
  const auto other = std::ranges::find_if(all, [&](const auto& row) {
    return row->object().isActive() &&
           row->object().template component<ButtonAssemblyItem>()->itemID != before;
  });
  // The press lasts longer than a tap, and letting go on the same row must choose it all the same.
  hold((*other)->object());
  letGo();
  EXPECT_NE(garage().m_assemblyUnit->selectUnitID, before);
}

TEST_F(GaragePages, WhatAHeldItemShowsGoesWithItsPage) {
  open(kestrel);
  hold(edit().ButtonWeapon1->object());
  const auto popup =
      garage().component<WeaponTips>()->weaponDetailPar->componentInChildren<UnitWeaponDetail>(true);
  ASSERT_TRUE(popup && popup->object().isActive());
  // The page goes while the finger is still down, so the popup can't count on the release reaching
  // the button that opened it.
  DataManager::robotListUpdatedEvent();  // ends the edit
  frames(25);
  letGo();
  EXPECT_FALSE(popup->object().isActive());

  open(kestrel);
  edit().ButtonHand->click();
  frames(25);
  hold(rows().front()->object());
  const Object& preview = garage().m_assemblyParts->preview_detail->object();
  ASSERT_TRUE(preview.isActive());
  // Here the row under the finger is itself refilled, and the release must still put the preview
  // away.
  DataManager::robotListUpdatedEvent();  // fills the list anew
  letGo();
  EXPECT_FALSE(preview.isActive());
}

TEST_F(GaragePages, AutoAssemblyGoesWithTheEdit) {
  open(kestrel);
  edit().onAutoClick();
  frames(25);
  // The edit ends while auto assembly is open above it. Left alone, that panel would stand over
  // the list with no edit to work on.
  DataManager::robotListUpdatedEvent();
  frames(40);
  ASSERT_TRUE(garage().isOpen(Page::UnitPart));
  EXPECT_FALSE(AutoAssembly::instance);
}

TEST_F(GaragePages, EachTabMarksWhatTheWorkingCopyCarries) {
  open(kestrel);
  // Takes the weapon off the working copy only, while the stored robot still carries it. A mark
  // would thus show that the list had looked at the wrong one of the two.
  const int64_t freed = std::exchange(edit().Temp_RI->weaponPlace1UID, 0);
  edit().ButtonWeapon2->click();
  frames(25);
  const auto isMarked = [&] {
    return garage().ListParent->componentInChildren<AssemblyScrollView>(true)->inUse.contains(freed);
  };
  EXPECT_FALSE(isMarked());
  // Changing the tab works out the marks anew, so the same must hold after it.
  garage().m_assemblyWeapon->onWeapon3Click();
  EXPECT_FALSE(isMarked());
}

TEST_F(GaragePages, WhatAnUpdateHasDroppedIsNotSavedOnTheWayOut) {
  open(kestrel);
  edit().Temp_RI->weaponPlace1UID = 0;
  edit().ButtonHand->click();
  frames(25);
  // The hand page is open and holds a change made before the update. Both must be dropped, or
  // leaving would compare the old copy with the stored robot and ask.
  DataManager::robotListUpdatedEvent();  // the list begins anew, with the stored robot
  AssemblyPanel::HidePanel();
  frames(40);
  EXPECT_FALSE(AssemblyPanel::instance);  // without a question: nothing has changed
}

TEST_F(GaragePages, TheArrowsSkipWhoIsAwayAndTheListFollowsThem) {
  struct Case {
    int32_t awayTeam;
    const char* from;
    bool isNext;
    const char* to;
  };
  const auto uidOf = [](const char* name) {
    return DataManager::instance()->GetRobotInsList().first(&RobotInstance::GroupName, Text(name))->UID;
  };
  // The robots stand in a ring. With team 2 away Citadel is passed over in both directions: back
  // from Kestrel comes Wayfarer, and after Wayfarer comes Kestrel. With team 1 away nobody else is
  // left, so the arrow ends on Citadel again.
  for (const auto& [awayTeam, from, isNext, to] :
       {Case{0, "Kestrel", true, "Jackal"}, Case{0, "Kestrel", false, "Citadel"},
        Case{2, "Kestrel", false, "Wayfarer"}, Case{2, "Wayfarer", true, "Kestrel"},
        Case{1, "Citadel", true, "Citadel"}}) {
    SCOPED_TRACE(std::string(from) + " with team " + std::to_string(awayTeam) + " away");
    DataManager::instance()->UpdateNormalSaveList(
        newcomer.id, {make<NormalExpeditionData>({.UID = 1, .TeamID = awayTeam, .Status = 1})}, {});
    open(uidOf(from));
    isNext ? edit().OnNextRobClick() : edit().OnLastRobClick();
    EXPECT_EQ(edit().Temp_RI->GroupName, to);
    // Goes back after each case, since the next one starts from the list. The list must then have
    // the robot chosen that the arrows led to, not the one that was opened.
    edit().ButtonBackward->click();
    frames(40);
    ASSERT_TRUE(garage().isOpen(Page::UnitPart));
    EXPECT_EQ(garage().m_assemblyUnit->selectUnitID, uidOf(to));
  }
}

TEST_F(GaragePages, TheChosenRobotIsSeenWhole) {
  // A fifth robot makes the list longer than its window, which the test needs and checks below.
  DataManager::instance()->UpdateRobotInsList(
      newcomer.id, {make<RobotInstance>({.UID = 5, .ownerUID = newcomer.id, .GroupName = "Fifth"})});
  frames(40);
  // Clears the choice, so that init has to choose a robot again and scroll to it.
  garage().m_assemblyUnit->selectUnitID = 0;
  garage().m_assemblyUnit->init(true);
  frames(40);
  const auto list = garage().ListParent->componentInChildren<InfiniteListPopulator>(true);
  ASSERT_EQ(list->Data().size(), 5u);
  ASSERT_LT(list->getVisiblePoolSize(), 5);
  EXPECT_FLOAT_EQ(list->getRelativeIdx(), 1);  // the last row is chosen, and touches the edge
}

TEST_F(GaragePages, WhoIsAwayIsNeitherEditedNorTakenApart) {
  DataManager::instance()->UpdateNormalSaveList(
      newcomer.id, {make<NormalExpeditionData>({.UID = 1, .TeamID = 1, .Status = 1})}, {});
  const AssemblyUnit& list = *garage().m_assemblyUnit;
  garage().m_assemblyUnit->UnitClick(kestrel);
  for (const auto& button : {list.ButtonChoose, list.ButtonDestroy}) {
    button->click();
    ASSERT_TRUE(MessageBoxPanel::instance);
    EXPECT_EQ(*MessageBoxPanel::instance->contentLabel->text, "[10225]");
    // Closes the message before the next button is tried, so the second check can't be met by the
    // first message.
    MessageBoxPanel::instance->ButtonConfirm->click();
    frames(40);
  }
  // Neither button may have led away from the list, even after the message was confirmed.
  EXPECT_TRUE(garage().isOpen(Page::UnitPart));
}

TEST_F(GaragePages, PlainRowsChooseWhatTheyName) {
  // Gives the new row one frame before it is clicked. It takes any kind of row, since it needs
  // only the button on it.
  const auto press = [this](const auto& row) {
    frames(1);
    row->template component<engine::Button>()->click();
  };
  const auto store = DataManager::instance();
  const int64_t other = garage().m_robotList.back()->UID, part = (*store->GetRobotPartInsList().begin())->UID,
                weapon = (*store->GetWeaponInsList().begin())->UID;
  press(ButtonUnit::Create(*root, other));
  EXPECT_EQ(garage().m_assemblyUnit->selectUnitID, other);

  open(kestrel);
  edit().ButtonHand->click();
  frames(25);
  press(ButtonParts::Create(*root, part, PlainItem::unused));
  // The click goes to the working copy of the open page, into the slot from which that page was
  // opened, here the hand.
  EXPECT_EQ(garage().m_assemblyParts->new_RI->robotPartsHandUID, part);
  EXPECT_TRUE(garage().m_assemblyParts->checkChange());
  garage().m_assemblyParts->ButtonBackward->click();
  frames(25);

  edit().ButtonWeapon3->click();
  frames(25);
  const auto row = ButtonWeapon::Create(*root, weapon, 3);
  EXPECT_EQ(*row->UnitNo->text, "03");
  press(row);
  // The row itself is not told of a slot. The weapon lands in the third because the page was
  // opened from there.
  EXPECT_EQ(garage().m_assemblyWeapon->new_RI->weaponPlace3UID, weapon);
}

TEST_F(GaragePages, SavedBuildsCloseWhenHomeIsTappedAsTheyOpen) {
  open(kestrel);
  RobotSLPanel::Create(*root->find("Camera"))->Setup(false, {}, "");
  // No frame runs between Setup and this event, so it reaches the panel while that is still
  // opening and must not be lost.
  HomeStatus::CallMenuEvent();
  frames(40);
  EXPECT_FALSE(RobotSLPanel::instance);
}

TEST_F(GaragePages, ADragReachesTheSkillsThatTheSheetHasNoRoomFor) {
  open(kestrel);
  SkillGrid skills;
  // Works on the page's own grid, so the test can fill it with more skills than the robot has.
  skills.grid = edit().SkillGrid;
  skills.clear();
  // Takes the first nine skills at most, whatever they are, since only their number matters.
  for (int left = 9; const auto& skill : DataManager::instance()->GetSkillDataList())
    if (left-- > 0) skills.add(skill->ID);
  frames(2);
  const Object& grid = edit().SkillGrid->object();
  const Object& last = grid.child(grid.childCount() - 1);
  const auto isInReach = [&] {
    // Asks what a finger at that spot would really touch. A skill that is cut off or covered is
    // not hit, even though it exists and has a position.
    const auto hit = input.objectAt(pixelOf(last));
    return hit && hit->isWithin(last);
  };
  // The last skill has to be out of reach at first, or the drag would prove nothing.
  EXPECT_FALSE(isInReach());
  const engine::Vec2 start = pixelOf(grid.child(4));
  input.press(0, start);
  for (int i = 1; i <= 10; ++i) {
    // Ten steps of 20 pixels to the left, with a frame for each, so that the movement is seen as a
    // drag and not as one jump.
    input.move(0, start - engine::Vec2(20.0f * static_cast<float>(i), 0));
    frames(1);
  }
  input.release(0);
  // Lets the grid come to rest, so the last skill is looked for where it stays.
  frames(60);
  EXPECT_TRUE(isInReach());
}

}  // namespace
