// A unit walks out and back, and keeps its tile.
#include "tests/battle/BattleBench.h"
#include "tests/battle/armedSheet.h"

namespace {

using Common::Side;

struct UnitMoves : testing::Test {
  BattleBench<> bench{6, 6};
  Unit& unit = bench.add(Side::Player, 1, 1, armedSheet({{}}));

  UnitMoves() {
    unit.Activity();
    // Whatever Activity() reported is dropped, so that count() sees only what a test brings about
    // itself.
    bench.events.clear();
  }
  long count(const std::string& event) const { return std::ranges::count(bench.events, event); }
};

// Also one that has come back to where it began.
TEST_F(UnitMoves, ACancelledActionLinksTheTileAgain) {
  for (const auto& [x, y] : {std::pair{2, 1}, {1, 1}}) {
    unit.MoveTo(bench.tile(x, y), false);
    bench.run(1);
    EXPECT_EQ(unit.curNode, &bench.tile(x, y));
  }
  unit.CancelAction();
  EXPECT_EQ(bench.tile(1, 1).unit, &unit);
}

TEST_F(UnitMoves, CancelledInMidStepItStopsAtOnce) {
  unit.MoveTo(bench.tile(1, 4), false);
  bench.run(0.06f);
  ASSERT_TRUE(unit.IsMoving());
  unit.CancelAction();
  EXPECT_EQ(count("MOVED 1"), 1);  // for which input waits
  // Kept right after the cancel: a second later the unit must still stand here, so no rest of the
  // step may run on.
  const auto place = unit.object().position();
  EXPECT_EQ(place, bench.tile(1, 1).object().position());
  bench.run(1);
  EXPECT_EQ(unit.object().position(), place);
  EXPECT_EQ(count("MOVED 1"), 1);
  EXPECT_EQ(bench.tile(1, 1).unit, &unit);
}

TEST_F(UnitMoves, SentOnWhereNoWayLeadsItStaysOnTheTileThatItHasReached) {
  // It stands on 4,4, which leaves the second order without a way.
  bench.add(Side::Enemy, 4, 4, armedSheet({{}}));
  unit.MoveTo(bench.tile(1, 4), false);
  while (unit.curNode == unit.node) bench.run(0);
  // The loop ends when curNode has left node, the tile of departure, so 1,2 is reached and the
  // second order comes during the walk.
  bench.run(0.04f);
  unit.MoveTo(bench.tile(4, 4), false);
  EXPECT_FALSE(unit.IsMoving());
  EXPECT_EQ(count("MOVED 1"), 1);
  bench.run(1);
  EXPECT_EQ(unit.object().position(), bench.tile(1, 2).object().position());
}

}  // namespace
