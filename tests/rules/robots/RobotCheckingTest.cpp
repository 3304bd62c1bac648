/*
 * Robots are put together from part and weapon IDs, and the check has to tell the expected fault,
 * or none. Tests alter rows of the fixture's tables in place, and the helper publishes them again
 * before it builds and checks a robot. Changes add up within a test, so the order of its checks
 * matters: a ban or a load set once still holds further down.
 */
#include "rules/robots/RobotChecking.h"
#include "tests/robots/rules/RobotsTest.h"

using Common::RobotError;

namespace {

class RobotCheckingTest : public RobotsTest {
 protected:
  RobotError check(std::array<int32_t, 4> parts, std::array<int32_t, 3> weapons = {}) {
    publish();
    RobotChecking build;
    build.robotPlaceParts = parts;
    build.robotWeapon = weapons;
    return build.CheckValid();
  }
};

TEST_F(RobotCheckingTest, TheFirstFaultInSlotOrderIsTold) {
  addPart(12, 2).Adom = 2;
  EXPECT_EQ(check({1, 2, 3, 4}), RobotError::None);
  EXPECT_EQ(check({1, 2, 3, 0}), RobotError::PARTS_NOT_FOUND);
  EXPECT_EQ(check({1, 2, 4, 4}), RobotError::PART_NOT_CORRECT_PLACE);
  // Slot 2 is over its limit, slot 3 holds a part of slot 4 and slot 4 is empty: the earliest slot
  // wins.
  EXPECT_EQ(check({1, 12, 4, 0}), RobotError::OVER_LIMIT_ITEM);
  EXPECT_EQ(RobotChecking::FromRobotInstance(nullptr).CheckValid(), RobotError::PARTS_NOT_FOUND);
}

TEST_F(RobotCheckingTest, APartMayAskAllToShareItsOrigin) {
  RobotPartsDSData& stranger = addPart(14, 4);
  stranger.Country = 0;
  stranger.GroupID = stranger.Landform = 2;
  EXPECT_EQ(check({1, 2, 3, 14}), RobotError::None);
  part(3).Ban = 1;
  EXPECT_EQ(check({1, 2, 3, 14}), RobotError::PARTS_NOTSAME_COUNTRY);
  part(1).Ban = 2;  // stands in an earlier slot
  EXPECT_EQ(check({1, 2, 3, 14}), RobotError::PARTS_NOTSAME_GRP);
  part(1).Ban = 3;
  EXPECT_EQ(check({1, 2, 3, 14}), RobotError::PARTS_NOTSAME_LANDSCAPE);
  // Both bans still stand, but part 4 shares the origin they ask for.
  EXPECT_EQ(check({1, 2, 3, 4}), RobotError::None);
}

TEST_F(RobotCheckingTest, WeaponsMustFitTheRobotThatTheirPartsMake) {
  part(1).WeaponLoad = 10;  // 13 in all: still a light robot
  addWeapon(1).List = 2;
  addWeapon(2).RobotType = 1;
  addWeapon(3).RobotCountry = 2;
  addWeapon(4).Loading = 7;
  addWeapon(5).AdditionalPartID = 20;
  addPart(20, 0).WeaponLoad = 1;
  // A missing weapon is told before one over its limit, even from a later slot. An ID of 0 is just
  // an empty slot.
  EXPECT_EQ(check({1, 2, 3, 4}, {1, 99, 0}), RobotError::WEAPON_NOT_FOUND);
  EXPECT_EQ(check({1, 2, 3, 4}, {0, 0, 1}), RobotError::OVER_LIMIT_ITEM_WEAPON);
  EXPECT_EQ(check({1, 2, 3, 4}, {2, 0, 0}), RobotError::None);
  // Weapon 5 brings part 20, which lifts the load from 13 to 14: no longer the type that weapon 2
  // fits.
  EXPECT_EQ(check({1, 2, 3, 4}, {2, 5, 0}), RobotError::WEAPON_ROBOT_TYPE_MISMATCH);
  EXPECT_EQ(check({1, 2, 3, 4}, {3, 0, 0}), RobotError::WEAPON_ROBOT_COUNTRY_MISMATCH);
  // Two weapons of 7 need 14 where the parts bear 13. The part of weapon 5 adds the missing 1, and
  // an exactly full load passes.
  EXPECT_EQ(check({1, 2, 3, 4}, {4, 4, 0}), RobotError::WEAPON_OVERLOADING);
  EXPECT_EQ(check({1, 2, 3, 4}, {4, 4, 5}), RobotError::None);
}

}  // namespace
