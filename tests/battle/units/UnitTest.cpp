// A unit from its creation to its return from the dead.
#include "battle/flow/BattleEvent.h"
#include "battle/sync/BattleRecord.h"
#include "tests/battle/BattleBench.h"

namespace {

using Common::Side;

struct UnitLife : testing::Test {
  BattleBench<> bench{6, 6};
  BattleMain& battle = *bench.battle;

  static Ptr<UnitInfo> sheet() {
    auto made = make<UnitInfo>();
    made->baseHp = made->hp = 1000;
    made->baseOperation = made->baseManeuvering = 100;
    made->baseMove = 3;
    // Three actions, hence the three speeds in each list below.
    made->actionNum = 3;
    made->landform = static_cast<int32_t>(Common::Landform::Normal);
    return made;
  }
  static std::vector<int32_t> speeds(const Unit& unit) {
    std::vector<int32_t> all;
    for (const auto& [key, speed] : unit.actionsSpeed) all.push_back(speed);
    return all;
  }
};

TEST_F(UnitLife, EachFurtherActionIsSlower) {
  Unit& unit = bench.add(Side::Player, 0, 0, sheet());
  bench.draws({0, 0.99999f});
  unit.CalcActionSpeed(false);
  // The draw of 0 gives the first action 190; the nth action gets that divided by n, rounded down:
  // 190, 95, 63.
  EXPECT_THAT(speeds(unit), testing::ElementsAre(190, 95, 63));
  EXPECT_EQ(unit.actionsSpeed[1].Key, "1_1");
  unit.CalcActionSpeed(true);  // risen from the dead
  // The draw near 1 gives 209, and a rise adds 200000 to each quotient: 209, 104 and 69 become
  // 200209, 200104 and 200069.
  EXPECT_THAT(speeds(unit), testing::ElementsAre(200209, 200104, 200069));
  unit.OnSpeedUp(200100);
  // 200100 is taken off each speed, but none falls below 1: 200069 - 200100 would be -31.
  EXPECT_THAT(speeds(unit), testing::ElementsAre(109, 4, 1));
}

TEST_F(UnitLife, WhoeverJoinsKnowsTheAutoSetting) {
  battle.isAutoBattle = true;
  const Unit& own = bench.add(Side::Player, 0, 0, sheet());
  const Unit& enemy = bench.add(Side::Enemy, 5, 5, sheet());
  EXPECT_TRUE(own.isOnAI && own.isAI());
  EXPECT_TRUE(!enemy.isOnAI && enemy.isAI());
  // It joins while the setting is on and is then made unavailable; the change to off must reach it
  // all the same.
  Unit& waiting = bench.add(Side::Player, 1, 0, sheet());
  waiting.Unavaible();  // joins later
  BattleEvent::FireBattleAutoSwitchChangedEvent(false);
  EXPECT_FALSE(own.isAI() || waiting.isAI());
}

TEST_F(UnitLife, ItRisesWhereItFellOrAsCloseAsItCanStand) {
  Unit& unit = bench.add(Side::Player, 1, 0, sheet());
  const auto fall = [&] {
    unit.isDead = true;
    setHP(unit, 0);
    unit.Destoryed(false);
  };
  fall();
  EXPECT_FALSE(bench.tile(1, 0).unit || unit.isAvailable || unit.object().isActive());
  unit.Resurrect();
  EXPECT_EQ(bench.tile(1, 0).unit, &unit);
  EXPECT_EQ(unit.curHP, 1000);
  EXPECT_TRUE(unit.isAvailable && unit.object().isActive());

  fall();
  // The old tile is taken now, so the second rise has to look among its neighbours.
  bench.add(Side::Enemy, 1, 0, sheet());
  bench.tile(0, 0).UpdateType(5);  // the first one around it is deep water
  unit.Resurrect();
  ASSERT_TRUE(unit.node);
  EXPECT_EQ(unit.node->unit, &unit);
  EXPECT_TRUE(unit.node->CanStandOn(unit.moveType));
  // The object has to move with the node, or the unit would be seen on the tile where it fell.
  EXPECT_EQ(unit.object().position(), unit.node->object().position());
}

TEST_F(UnitLife, ARecordWithoutHPIsOneOfTheDead) {
  Unit& unit = bench.add(Side::Player, 0, 0, sheet());
  unit.ProcessSavedData({.UID = unit.uid, .isActed = true, .curHP = 0, .curWeapon = 7});
  EXPECT_TRUE(unit.isDead && unit.isActed);
  EXPECT_EQ(unit.equipIndex, 0);  // there is no weapon 7
}

}  // namespace
