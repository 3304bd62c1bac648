// The garage's pages for a newcomer, without a connection.
#include "robots/garage/AssemblyPanel.h"
#include "robots/garage/AssemblyScrollView.h"
#include "robots/garage/AssemblyUnit.h"
#include "robots/garage/AssemblyWeapon.h"
#include "robots/garage/Build.h"
#include "robots/garage/RobotWeighPanel.h"
#include "robots/garage/UnitStatusPart.h"
#include "robots/rules/AssemblyCommon.h"
#include "tests/devserver/Newcomer.h"
#include "tests/ui/fixture.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "wire/player/inventory.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;
using Page = AssemblyPanel::nextPanel;

class GaragePages : public UiTest {
 protected:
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
  void open(int64_t uid) {
    garage().m_assemblyUnit->UnitClick(uid);
    garage().m_assemblyUnit->chooseOnClick();
    frames(25);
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
  for (const auto& [before, slot, chosen, after] :
       {Case{{21, 22, 68}, Weapon1, 22, {22, 68, 0}}, Case{{21, 22, 68}, Weapon1, 0, {22, 68, 0}},
        Case{{21, 0, 0}, Weapon3, 24, {21, 24, 0}}, Case{{21, 22, 68}, Weapon3, 21, {22, 21, 0}},
        Case{{21, 24, 24}, Weapon1, 25, {25, 24, 0}}}) {
    const auto robot = make<RobotInstance>({.UID = kestrel,
                                            .weaponPlace1UID = before[0],
                                            .weaponPlace2UID = before[1],
                                            .weaponPlace3UID = before[2]});
    AssemblyWeapon& list = *garage().m_assemblyWeapon;
    garage().change(Page::WeaponPart, [&] { list.init(robot, slot); });
    frames(25);
    list.onItemClick(chosen);
    list.ButtonApply->click();
    frames(25);
    EXPECT_THAT((std::array{robot->weaponPlace1UID, robot->weaponPlace2UID, robot->weaponPlace3UID}),
                testing::ElementsAreArray(after));
  }
}

TEST_F(GaragePages, AnAnswerThatComesAfterItsPageHasGoneLeavesTheGarageInOrder) {
  open(kestrel);
  edit().Temp_RI->weaponPlace1UID = 0;
  edit().ButtonBackward->click();
  frames(5);
  ASSERT_TRUE(SimpleMessageBoxPanel::instance);
  DataManager::robotListUpdatedEvent();  // ends the edit
  frames(25);
  SimpleMessageBoxPanel::instance->Button3->click();
  frames(25);
  EXPECT_TRUE(garage().isOpen(Page::UnitPart));
  EXPECT_TRUE(garage().UnitPart->isActive());
  EXPECT_FALSE(garage().StatusPart->isActive());
}

TEST_F(GaragePages, RobotsThatChangeDuringASlideAreShownAfterIt) {
  garage().m_assemblyUnit->UnitClick(kestrel);
  garage().m_assemblyUnit->chooseOnClick();
  frames(3);
  DataManager::robotListUpdatedEvent();
  EXPECT_TRUE(garage().isOpen(Page::StatusPart));
  frames(50);
  EXPECT_TRUE(garage().isOpen(Page::UnitPart));
  EXPECT_TRUE(garage().dragPanel->isActive());
}

TEST_F(GaragePages, TheGaugeShowsCapacityAndWhatAChangeCostsOfIt) {
  const auto gauge = RobotWeighPanel::Create(*root);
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

  auto lighter = *robot;
  lighter.robotPartsBackpackUID = 0;
  const int32_t left = AssemblyCommon::RobotgetLoad(lighter).Value;
  ASSERT_LT(left, capacity);
  gauge->updateLoad(lighter, robot);
  EXPECT_EQ(points()[RobotWeighPanel::getLoadNameAsLoad(1)], left);
  EXPECT_EQ(points()["weight-counter_0008_Shape-3-copy-2"], capacity - left);
}

}  // namespace
