#include "war/nation/map/HexOutline.h"

#include <cmath>
#include <gtest/gtest.h>
#include <map>

namespace {

constexpr float width = 2;
const float radius = width / std::sqrt(3.0f);

HexOutline outline() { return {{0, 0}, {width, -1.5f * radius}}; }

// Where two zones meet, each has its own pieces there; within a zone there are none.
TEST(HexOutline, EveryBorderHasAPieceOnEachSideOfIt) {
  const HexOutline::Rows& cells = HexOutline::mapDef();
  std::map<std::pair<int, int>, int> sides;  // by the middle of the border, in steps of a quarter cell
  int land = 0, borders = 0;
  for (const auto& row : cells)
    for (const int32_t zone : row) land += zone != 0;
  EXPECT_EQ(land, 333);
  for (const auto& piece : outline().around(cells, [](int32_t zone) { return zone; })) {
    if (piece.isCorner) continue;
    ++borders;
    const float angle = static_cast<float>(piece.direction + 3) * std::acos(-1.0f) / 3;
    const engine::Vec2 middle = piece.place + engine::Vec2(std::cos(angle), std::sin(angle)) * (width / 2);
    ++sides[{std::lround(middle.x * 4), std::lround(middle.y * 4)}];
  }
  int shared = 0;
  for (const auto& [place, count] : sides) {
    EXPECT_LE(count, 2);
    shared += count == 2;
  }
  EXPECT_GT(shared, 200);
  EXPECT_LT(shared, borders / 2) << "the coast has one side";
}

// Two cells of one zone above each other, and one of another zone beside them.
TEST(HexOutline, CornersCloseTheGapsBetweenCellsOfAZone) {
  const auto pieces = outline().around({{7, 0}, {7}}, [](int32_t) { return 1; });
  int borders = 0;
  std::map<std::pair<int, int>, int> corners;
  for (const auto& piece : pieces)
    if (piece.isCorner)
      ++corners[{std::lround(piece.place.x * 100), std::lround(piece.place.y * 100)}];
    else
      ++borders;
  EXPECT_EQ(borders, 10) << "all but the side that both share";
  ASSERT_EQ(corners.size(), 2u) << "at both of its ends";
  for (const auto& [place, count] : corners) EXPECT_EQ(count, 2) << "one from each cell";
}

}  // namespace
