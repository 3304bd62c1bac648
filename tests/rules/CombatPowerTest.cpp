/*
 * Checks the combat power of pilots, parts and whole robots, where the order of adding, dividing
 * and truncating decides the result. The first tests call the formulas with bare numbers or a
 * single row. The last goes through the store: a robot names its parts and weapons by UID, those
 * name their rows by ID, and the rows hold the values.
 */
#include "rules/formulas.h"
#include "tests/data/store/StoreTest.h"
#include "wire/master/DSStuff.h"
#include "wire/master/parts.h"
#include "wire/master/pilots.h"
#include "wire/player/inventory.h"

namespace {

TEST(CombatPower, APilotsGrowthRisesFromBandToBand) {
  struct Case {
    int32_t level, value;
  };
  // A growth of 100 is one point a level up to 50, then 1.2, 1.4 and 1.7 for ten levels each, and
  // 2 from 80 on. So level 60 has 59 + 12 = 71.
  const Case cases[] = {{1, 10},  {2, 11},   {50, 59},  {51, 60},  {60, 71},
                        {70, 85}, {80, 102}, {90, 122}, {100, 142}};
  for (auto [level, value] : cases) {
    EXPECT_EQ(Common::levelValue(10, 100, level, 1, 0), value) << level;
    EXPECT_EQ(Common::levelValue(10, 100, level, 1, 4), value) << level;
  }
}

// In exact arithmetic these would be one less; the server rounds as we do.
TEST(CombatPower, GrowthIsRoundedInSinglePrecision) {
  EXPECT_EQ(Common::levelValue(6486, 399, 79, 101, 0), 42876);
  EXPECT_EQ(Common::levelValue(3140, 279, 79, 127, 0), 35136);
}

TEST(CombatPower, EachQuotientOfAPartIsTruncatedOnItsOwn) {
  RobotPartsDSData part{};
  part.HP = 119;
  part.CSDEF = part.APDEF = part.HEDEF = 29;
  part.Maneuvering = part.Operation = 14;
  part.HPUP = part.OperationUP = 1;
  EXPECT_EQ(Common::GetPartsCP(1, &part), 1 + 2 + 2);
  // Two levels of growth lift HP from 119 past 120 and its quotient by 60 from 1 to 2; the
  // defences do not grow and stay at 2.
  EXPECT_EQ(Common::GetPartsCP(3, &part), 2 + 2 + 3);
  EXPECT_EQ(Common::GetPartsCP(1, nullptr), 0);
}

class RobotPowerTest : public StoreTest {
 protected:
  RobotPowerTest() {
    auto data = make<DSStuff>();
    data->RobotPartsDSDataList = {make<RobotPartsDSData>({.ID = 1, .HP = 50})};
    // Attack and Hit are chosen so that a weapon's power equals its ID, which lets the means below
    // be checked by eye.
    for (int32_t power : {10, 20, 31}) {
      auto weapon = make<WeaponDSData>({.ID = power});
      weapon->Attack = 100 * power;
      weapon->Hit = 100;
      data->WeaponDSDataList.push_back(weapon);
    }
    store->UpdateStuffData(data);
    List<RobotPartsInstance> parts;
    for (int64_t uid : {1, 2, 3, 4})
      parts.push_back(make<RobotPartsInstance>({.UID = uid, .robotPartsID = 1, .LV = 1}));
    store->UpdateRobotPartInsList(ownUID, parts);
    store->UpdateWeaponInsList(ownUID, {weapon(11, 10), weapon(12, 20), weapon(13, 31), weapon(14, 99)});
  }
  static Ptr<WeaponInstance> weapon(int64_t uid, int32_t id) {
    return make<WeaponInstance>({.UID = uid, .weaponID = id, .LV = 1});
  }
  static int32_t power(int64_t first, int64_t second, int64_t third) {
    RobotInstance robot{};
    robot.robotPartsBodyUID = 1;
    robot.robotPartsLowerBodyUID = 2;
    robot.robotPartsHandUID = 3;
    robot.robotPartsBackpackUID = 4;
    robot.weaponPlace1UID = first;
    robot.weaponPlace2UID = second;
    robot.weaponPlace3UID = third;
    return Common::GetRobotCP(&robot);
  }
};

TEST_F(RobotPowerTest, PartsAreSummedBeforeTheyAreDividedAndWeaponsAveraged) {
  const int32_t parts = 4 * 50 / 60;
  EXPECT_EQ(power(11, 12, 13), parts + 20);
  EXPECT_EQ(power(0, 13, 0), parts + 31);
  EXPECT_EQ(power(0, 13, 14), parts + 31);  // one without a row is left out of the mean
  // Without a weapon the whole robot counts 0, although its parts alone would give 3.
  EXPECT_EQ(power(0, 0, 0), 0);
}

}  // namespace
