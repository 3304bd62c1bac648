// Who acts when.
#include "battle/view/camera/CameraControl.h"
#include "tests/battle/BattleBench.h"

namespace {

using Common::Side;

struct Turns : testing::Test {
  BattleBench<> bench{6, 6};
  BattleMain& battle = *bench.battle;

  // Gives the unit one action for each speed, in place of its own. Keys are the unit's uid and the
  // action's index, such as 1_0, and uids count up from 1 in the order of adding.
  Unit& add(Side side, int x, std::vector<int32_t> speeds) {
    auto sheet = make<UnitInfo>();
    sheet->baseHp = 100;
    Unit& unit = bench.add(side, x, 0, sheet);
    unit.actionsSpeed.clear();
    for (const int32_t speed : speeds)
      unit.actionsSpeed.push_back(
          {std::to_string(unit.uid) + "_" + std::to_string(unit.actionsSpeed.size()), speed});
    return unit;
  }
  std::vector<std::string> order() const {
    std::vector<std::string> keys;
    for (const auto& action : battle.actions.visible()) keys.push_back(action->key);
    return keys;
  }
};

TEST_F(Turns, FasterOnesActFirstAndOlderOnesAmongEquals) {
  add(Side::Player, 0, {100, 40});
  add(Side::Enemy, 1, {70});
  add(Side::Enemy, 2, {100});
  battle.OrderAction();
  // 1_0 and 3_0 both have 100, and the lower uid goes first; then come 70 and 40. A unit with two
  // speeds acts twice.
  EXPECT_THAT(order(), testing::ElementsAre("1_0", "3_0", "2_0", "1_1"));
}

TEST_F(Turns, WhoHasActedOrFallenIsLeftOut) {
  // Both flagged units are put in front of an ordinary one, so the order must skip them and not
  // stop at them.
  add(Side::Player, 0, {10}).isActed = true;
  add(Side::Player, 1, {20}).isDead = true;
  add(Side::Enemy, 2, {5});
  battle.OrderAction();
  EXPECT_THAT(order(), testing::ElementsAre("3_0"));
}

TEST_F(Turns, AChangeOfSpeedIsToldWhereItMovesAnAction) {
  add(Side::Player, 0, {100});
  Unit& slow = add(Side::Enemy, 1, {70});
  add(Side::Enemy, 2, {50});
  battle.OrderAction();
  bench.events.clear();
  // 120 beats the 100 of 1_0, so the action moves from index 1 to index 0.
  slow.actionsSpeed[0].Value = 120;
  battle.ReorderAction(slow);
  EXPECT_THAT(order(), testing::ElementsAre("2_0", "1_0", "3_0"));
  slow.actionsSpeed[0].Value = 110;  // still the first
  battle.ReorderAction(slow);
  // The event carries the key and the new index. The second call left the order as it was and must
  // stay silent.
  EXPECT_THAT(bench.events, testing::ElementsAre("actionReorderedEvent 2_0 0"));
}

// Auto mode that begins between two turns selects the unit that acted last.
TEST_F(Turns, WhoIsStillSelectedActsAllTheSame) {
  DataManager::instance()->UpdateQuestData(make<ResponseStartQuest>({.MaxRound = 99}));
  add(Side::Player, 0, {10});
  // Its 70 beats the player's 10, so the next to act is the very unit that is already selected.
  Unit& last = add(Side::Enemy, 5, {70});
  battle.camMover->Init({.width = 6, .height = 6}, [this](int32_t code) { battle.OnCameraEvent(code); });
  battle.activeUnit = &last;
  battle.SelectUnit(&last, false);
  battle.OrderAction();
  battle.ActivityUnit(false);
  bench.run(2);
  // Selecting it again changes nothing, so its action must not depend on a change of selection.
  EXPECT_TRUE(last.isActed);
}

}  // namespace
