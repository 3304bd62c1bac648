/*
 * Checks how the assembly panel picks parts and weapons for a robot, which conditions it keeps
 * between visits, and how its buttons behave. The picking tests use a bare, inactive panel and go
 * through the fixture's propose(), which publishes the current data first. Tests of buttons call
 * open() instead, which builds the panel from its template. Conditions are stored in the
 * preferences, so the constructor wipes them before each test.
 */
#include "engine/system/Preferences.h"
#include "engine/ui/Label.h"
#include "robots/rules/AutoAssembly.h"
#include "tests/robots/rules/RobotsTest.h"

namespace {

class AutoAssemblyTest : public RobotsTest {
 protected:
  // Its template, so that it can be used as on the screen.
  Ref<AutoAssembly> open() {
    const Ref<Object> host = Object::make("Host");
    const auto panel = AutoAssembly::Create(*host);
    engine.step(0.02f);
    return panel;
  }
  Ref<AutoAssembly> panel = Object::make("Rules")->add<AutoAssembly>();

  AutoAssemblyTest() {
    panel->object().setActive(false);
    engine::preferences().removeAll();
  }
  // Publishes on each call, so a test can change a row and propose again. Both robots given to the
  // panel have UID 9; the list holds the robots whose equipment may be taken.
  Ptr<RobotInstance> propose(const List<RobotInstance>& robots = {}) {
    publish();
    return panel->propose(*robot(9, {}), *robot(9, {4, 0, 0, 0}), robots);
  }
  static std::array<int64_t, 4> parts(const RobotInstance& build) {
    return {build.robotPartsBodyUID, build.robotPartsLowerBodyUID, build.robotPartsHandUID,
            build.robotPartsBackpackUID};
  }
  static std::array<int64_t, 3> weapons(const RobotInstance& build) {
    return {build.weaponPlace1UID, build.weaponPlace2UID, build.weaponPlace3UID};
  }
};

using Parts = std::array<int64_t, 4>;
using Weapons = std::array<int64_t, 3>;

TEST_F(AutoAssemblyTest, TheBestPartsAreTakenAndOneMayBindTheNext) {
  addPart(11, 1).HP = 600;
  addPart(12, 2).HP = 600;
  part(12).Country = 2;
  // Parts 11 and 12 win by their HP, although their countries differ.
  EXPECT_EQ(parts(*propose()), (Parts{11, 12, 3, 4}));
  // Binds the following parts to the country of part 11, so 12 drops out and the weaker 2 takes
  // its place.
  part(11).Ban = 1;
  const auto build = propose();
  EXPECT_EQ(parts(*build), (Parts{11, 2, 3, 4}));
  EXPECT_EQ(build->UID, 9);
  EXPECT_EQ(build->GroupName, "robot9");
  // Turns the order round, so the weakest come first. Part 1 then replaces 11, and the binding
  // goes with it.
  panel->RiftbornsMax = false;
  EXPECT_EQ(parts(*propose()), (Parts{1, 2, 3, 4}));
}

TEST_F(AutoAssemblyTest, WhatOtherRobotsUseOrConditionsRefuseIsLeftOut) {
  addWeapon(1);
  EXPECT_EQ(parts(*propose({robot(8, {1, 0, 0, 0}, {1, 0, 0})})), (Parts{0, 2, 3, 4}));
  EXPECT_EQ(weapons(*propose({robot(8, {1, 0, 0, 0}, {1, 0, 0})})), (Weapons{0, 0, 0}));
  // The robot in the list is number 9 itself, so its weapon stays available.
  EXPECT_EQ(weapons(*propose({robot(9, {1, 0, 0, 0}, {1, 0, 0})})), (Weapons{1, 0, 0}));  // its own
  part(2).Country = 3;
  part(3).Country = 4;  // has no digit
  // Each decimal digit admits one country, counted from the right: 11 admits countries 1 and 2.
  // Part 2 is of country 3 and is refused, while country 4 has no digit and passes even at 0.
  panel->Country = 11;
  EXPECT_EQ(parts(*propose()), (Parts{1, 0, 3, 4}));
  panel->Country = 0;
  EXPECT_EQ(parts(*propose()), (Parts{0, 0, 3, 0}));
}

TEST_F(AutoAssemblyTest, WeaponsFillTheLoadThatThePartsCarry) {
  part(1).WeaponLoad = 7;  // 10 in all
  for (const auto& [id, loading] : {std::pair(1, 8), std::pair(2, 5), std::pair(3, 2)}) {
    addWeapon(id).Loading = loading;
    data->WeaponDSDataList.back()->Attack = 10 - id;
  }
  panel->WeaponCondition = 1;
  // The strongest goes first: weapon 1 takes 8 of 10, weapon 2 needs 5 and is skipped, weapon 3
  // fills the last 2.
  EXPECT_EQ(weapons(*propose()), (Weapons{1, 3, 0}));
  panel->WeaponMax = false;
  // From the weakest up, weapon 3 takes 2 and weapon 2 takes 5; the 3 that remain are too few for
  // weapon 1.
  EXPECT_EQ(weapons(*propose()), (Weapons{3, 2, 0}));
}

TEST_F(AutoAssemblyTest, OnlyConfirmedConditionsAreKept) {
  // With nothing stored, the first read writes the defaults.
  panel->getSaveData();
  EXPECT_EQ(engine::preferences().getInt("AutoAssemblyType03"), 1111);
  engine::preferences().remove("AutoAssemblyLandform");
  // Neither 2 for a switch nor 99 for a list is a valid choice; they are read as false and 0.
  engine::preferences().setInt("AutoAssemblyWeaponMax", 2);
  engine::preferences().setInt("AutoAssemblyWeaponCondition", 99);
  panel->getSaveData();
  EXPECT_EQ(panel->Landform, 0);
  EXPECT_FALSE(panel->WeaponMax);
  EXPECT_EQ(panel->WeaponCondition, 0);
  AutoAssembly::removeAllSave();
  EXPECT_FALSE(engine::preferences().has("AutoAssemblyCountry"));
}

// A double tap on the garage's button opens two.
TEST_F(AutoAssemblyTest, EachPanelClosesItself) {
  const auto first = open(), second = open();
  // Points to the newer panel, so the older one must close itself and not whatever instance names.
  EXPECT_EQ(AutoAssembly::instance, second);
  for (const auto& shown : {first, second}) {
    shown->BackButton->click();
    // Three seconds in all, for the closing to run its course.
    for (int i = 0; i < 60; ++i) engine.step(0.05f);
  }
  EXPECT_FALSE(first);
  EXPECT_FALSE(second);
  EXPECT_FALSE(AutoAssembly::instance);
}

TEST_F(AutoAssemblyTest, ThePickerKnowsItsCriteria) {
  const auto shown = open();
  shown->ButtonPKU->click();
  EXPECT_EQ(shown->Country, 110);
  shown->ButtonPKU->click();
  EXPECT_EQ(shown->Country, 111);
  shown->ButtonWeaponCondition->click();
  // Choices count from 1 but the stored condition from 0, so the fifth gives 4. A sixth is
  // ignored.
  shown->onOneSortClick(6);  // there are five
  EXPECT_EQ(shown->WeaponCondition, 0);
  shown->onOneSortClick(5);
  EXPECT_EQ(shown->WeaponCondition, 4);
  EXPECT_GE(shown->sortButton.size(), 8u);
}

}  // namespace
