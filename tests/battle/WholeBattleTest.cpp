// Whole quest battles, from the server's start data to what the server is told
// of their end.
#include "battle/view/hud/BattleContinuePanel.h"
#include "tests/battle/BattleBench.h"
#include "tests/battle/smallQuest.h"
#include "wire/player/session.h"

namespace {

using Common::Side;
using State = BattleBase::BattleState;

// The members are built from top to bottom, so the server is there before the client that talks to
// it, and the bench before `battle`, which refers into it.
struct WholeBattle : testing::Test {
  devserver::Server server{{.world = devserver::worldFolder}};
  devserver::TinyClient client{server};
  BattleBench<> bench{8, 7};
  BattleMain& battle = *bench.battle;

  // Logs in and receives before it asks for the quest, so that the login comes first in the
  // client's exchange.
  Ptr<ResponseStartQuest> quest() {
    client.send(RequestJPLogin{.loginName = "a device"});
    client.receive();
    return smallQuest(client);
  }
  void startInAutoMode(Ptr<ResponseStartQuest> data) {
    bench.start(std::move(data));
    runUntil([&] { return battle.mainState == BattleBase::MainState::Running; }, 5);
    battle.SwitchAutoMode(true);
    battle.SwitchSpeed(2);
  }
  // Looks before each step of 0.1 and once more after the last, so what is there already costs no
  // step and what comes with the last step still counts. The limit is the bench's time, not the
  // wall clock's: 5 seconds are about 50 steps.
  template <class F>
  bool runUntil(F isThere, float seconds) {
    for (; !isThere() && seconds > 0; seconds -= 0.1f) bench.run(0.1f);
    return isThere();
  }
  bool runUntilTheEnd() {
    return runUntil([&] { return battle.GetBattleState() == State::BattleEnd; }, 600);
  }
  // An event that never came is placed behind all others, at the size of the diary. EXPECT_LT
  // therefore fails if its left event is missing, but not if only its right one is.
  ptrdiff_t placeOf(const std::string& event) const {
    return std::ranges::find(bench.events, event) - bench.events.begin();
  }
  // Lifts the maximum first where `hp` is above it, and never lowers it: 1 leaves it alone,
  // 1'000'000 raises it. The member hides the free function of the same name, hence the `::`.
  void setHP(Side side, int32_t hp) {
    for (const auto& unit : battle.units())
      if (unit->side == side) {
        unit->unitInfo->baseHp = std::max(unit->unitInfo->baseHp, hp);
        ::setHP(*unit, hp);
      }
  }
};

TEST_F(WholeBattle, TwoTeamsFightItOutByThemselves) {
  const auto data = quest();
  const auto late = data->unitList.front();
  // Must be set before the start, which reads the quest's data.
  late->appear_turn = 3;
  startInAutoMode(data);
  ASSERT_TRUE(runUntilTheEnd());
  EXPECT_TRUE(battle.isWin);
  const std::string uid = std::to_string(late->battleUnitID);
  EXPECT_LT(placeOf("turnEndedEvent"), placeOf("unitActiveEvent " + uid));
  EXPECT_LT(placeOf("turnStartedEvent 3"), placeOf("unitActiveEvent " + uid));
  // Also proves that the late unit came at all, which the two lines above would not notice.
  EXPECT_LT(placeOf("unitActiveEvent " + uid), placeOf("endGameEvent"));
  ASSERT_TRUE(battle.endGameRequest);
  EXPECT_EQ(battle.endGameRequest->quest_id, 9001);
  EXPECT_EQ(battle.endGameRequest->missionCompeteFlag & 1, 1);
  EXPECT_FALSE(battle.endGameRequest->result->battleRecords.empty());
}

TEST_F(WholeBattle, ALostBattleIsContinuedAndThenWon) {
  const auto data = quest();
  data->CanContinue = 1;
  startInAutoMode(data);
  // Offers to go on, which this test does by itself.
  BattleContinuePanel::instance->destroyNow();
  // With 1 HP against a million the loss does not depend on luck.
  setHP(Side::Player, 1);
  setHP(Side::Enemy, 1'000'000);
  ASSERT_TRUE(runUntilTheEnd());
  EXPECT_FALSE(battle.isWin);
  EXPECT_EQ(battle.retreatUnits.size(), 2u);
  EXPECT_EQ(battle.getUnitCount(Common::BattlePfeCountKey::playerCount), 0);
  bench.run(2);

  battle.ContinueBattle();
  EXPECT_TRUE(battle.retreatUnits.empty());
  EXPECT_EQ(battle.getUnitCount(Common::BattlePfeCountKey::playerCount), 2);
  for (const auto& row : data->unitList) {
    const Ref<Unit> unit = battle.GetUnit(row->battleUnitID);
    ASSERT_TRUE(unit);
    // A unit that has come back must also hold its tile again, or the map and the unit would
    // disagree on where it stands.
    EXPECT_EQ(unit->node->unit, unit);
    EXPECT_FALSE(unit->IsDead());
  }
  setHP(Side::Enemy, 1);
  ASSERT_TRUE(runUntilTheEnd());
  EXPECT_TRUE(battle.isWin);
}

// The player leads a robot about and back, sends it forward and lets it strike.
TEST_F(WholeBattle, ByTouch) {
  const auto data = quest();
  bench.start(data);
  ASSERT_TRUE(runUntil([&] { return battle.activeUnit && battle.activeUnit->CanMove(); }, 60));
  Unit& unit = *battle.activeUnit;
  const Ref<TileNode> home = unit.node;
  TileNode* goal = nullptr;
  // Picks the free tile farthest from home; of equally far ones the first stays, since only a
  // greater distance replaces it.
  for (TileNode* tile : unit.moveArea())
    if (!tile->unit && (!goal || tile->GetTileNodeDistance(*home) > goal->GetTileNodeDistance(*home)))
      goal = tile;
  ASSERT_TRUE(goal);

  battle.clickNode(goal);
  bench.run(0.05f);
  EXPECT_TRUE(unit.IsMoving());
  ASSERT_TRUE(runUntil([&] { return !unit.IsMoving(); }, 10));
  // Until the move is confirmed `curNode` is where the unit stands and `node` is still the tile it
  // holds. That is what lets CancelAction bring it back.
  EXPECT_EQ(unit.curNode, goal);
  EXPECT_EQ(unit.node, home);
  EXPECT_TRUE(unit.isMoved);
  unit.CancelAction();
  EXPECT_EQ(unit.curNode, home);
  EXPECT_EQ(home->unit, &unit);
  EXPECT_EQ(unit.object().position(), home->object().position());

  battle.clickNode(goal);
  ASSERT_TRUE(runUntil([&] { return !unit.IsMoving(); }, 10));
  // Only now does the hold pass from `home` to `goal`, on the unit and on both tiles.
  battle.UnitActionConfirm(unit);
  EXPECT_EQ(unit.node, goal);
  EXPECT_EQ(goal->unit, &unit);
  EXPECT_FALSE(home->unit);
  EXPECT_TRUE(runUntil([&] { return battle.activeUnit != &unit; }, 10));
}

}  // namespace
