/*
 * Expands the map's rows of zones and turns them into the pieces that outline each zone. `mapDef`
 * unrolls the table of runs once and keeps the result; `around` compares each land cell with its
 * six neighbours through `zoneAt` and places the pieces with `centerOf`. The neighbour table, the
 * piece directions and the corner angles share one order: 0 is left, and each step turns 60
 * degrees counter-clockwise.
 */
#include "war/nation/map/HexOutline.h"

#include <cmath>
#include <numbers>

using engine::Vec2;

namespace {

// Row by row: a zone, and how many cells of it follow each other.
struct Run {
  int32_t zone, count;
};
// Rows alternate between 24 and 23 cells, since odd rows begin half a cell further in. A changed
// count shifts every zone behind it in its row.
const std::vector<std::vector<Run>> runs{
    {{0, 15}, {21, 1}, {23, 4}, {26, 2}, {0, 2}},
    {{1, 3}, {2, 4}, {18, 3}, {20, 3}, {21, 3}, {23, 4}, {26, 3}},
    {{1, 4}, {2, 4}, {18, 2}, {20, 4}, {21, 3}, {23, 3}, {26, 4}},
    {{1, 3}, {2, 3}, {18, 4}, {20, 3}, {21, 3}, {22, 1}, {23, 1}, {24, 2}, {26, 3}},
    {{1, 3}, {4, 3}, {18, 1}, {6, 2}, {9, 3}, {28, 3}, {22, 3}, {24, 3}, {25, 3}},
    {{3, 3}, {4, 3}, {6, 3}, {9, 3}, {28, 2}, {22, 3}, {24, 3}, {25, 3}},
    {{3, 4}, {4, 2}, {7, 1}, {6, 2}, {9, 3}, {28, 2}, {27, 1}, {22, 2}, {30, 2}, {24, 1}, {32, 2}, {25, 2}},
    {{3, 2}, {5, 3}, {7, 3}, {10, 4}, {27, 4}, {30, 3}, {32, 3}, {25, 1}},
    {{0, 1}, {12, 1}, {5, 3}, {7, 3}, {10, 5}, {27, 4}, {30, 3}, {32, 2}, {34, 2}},
    {{12, 2}, {5, 2}, {13, 1}, {7, 2}, {15, 1}, {10, 2}, {8, 2}, {29, 3}, {31, 2}, {33, 3}, {34, 3}},
    {{12, 3}, {13, 3}, {15, 3}, {8, 4}, {29, 3}, {31, 2}, {33, 3}, {34, 3}},
    {{12, 2}, {13, 3}, {15, 4}, {8, 4}, {29, 2}, {31, 3}, {33, 3}, {34, 1}, {36, 1}},
    {{0, 1}, {11, 4}, {14, 3}, {16, 2}, {17, 3}, {19, 3}, {31, 1}, {35, 3}, {36, 4}},
    {{11, 4}, {14, 3}, {16, 3}, {17, 3}, {19, 3}, {35, 4}, {36, 3}},
    {{0, 1}, {11, 3}, {14, 3}, {16, 4}, {17, 2}, {19, 4}, {35, 4}, {36, 3}}};

constexpr int sides = 6;

// The cells around one, by direction. Odd rows stand half a cell further to the right.
struct Step {
  int x, y;
};
// The first index is the row's parity. Direction 1 leads from cell 5 of an even row to cell 4 of
// the next row, but from cell 5 of an odd row to cell 5.
constexpr Step steps[2][sides]{{{-1, 0}, {-1, 1}, {0, 1}, {1, 0}, {0, -1}, {-1, -1}},
                               {{-1, 0}, {0, 1}, {1, 1}, {1, 0}, {1, -1}, {0, -1}}};

int32_t zoneAt(const HexOutline::Rows& cells, int x, int y) {
  // No zone on the map has this number, so land at the rim counts as bordering on something else
  // and is closed there too.
  constexpr int32_t outside = -1;
  if (y < 0 || y >= static_cast<int>(cells.size())) return outside;
  const auto& row = cells[static_cast<size_t>(y)];
  return x < 0 || x >= static_cast<int>(row.size()) ? outside : row[static_cast<size_t>(x)];
}

}  // namespace

const HexOutline::Rows& HexOutline::mapDef() {
  static const Rows cells = [] {
    Rows rows;
    for (const auto& row : runs) {
      auto& added = rows.emplace_back();
      for (const Run& run : row) added.insert(added.end(), static_cast<size_t>(run.count), run.zone);
    }
    return rows;
  }();
  return cells;
}

Vec2 HexOutline::centerOf(int x, int y) const {
  // With origin (0, 0) and size (100, -86), cell (2, 0) lies at (250, -50) and cell (2, 1) at
  // (300, -136).
  const float width = size_.x, shift = y % 2 == 0 ? width / 2 : width;
  return {origin_.x + static_cast<float>(x) * width + shift,
          origin_.y - width / 2 + static_cast<float>(y) * size_.y};
}

std::vector<HexOutline::Piece> HexOutline::around(
    const Rows& cells, const std::function<int32_t(int32_t zone)>& countryOf) const {
  constexpr float turn = std::numbers::pi_v<float> / 3;
  // Distance from the centre to a corner. It needs a negative row step: a width of 100 and a step
  // of -86.6 give 86.6 - 28.9 = 57.7, which is 100 / sqrt(3).
  const float radius = -size_.y - size_.x / 2 * std::numbers::inv_sqrt3_v<float>;
  std::vector<Piece> pieces;
  for (int y = 0; y < static_cast<int>(cells.size()); ++y)
    for (int x = 0; x < static_cast<int>(cells[static_cast<size_t>(y)].size()); ++x) {
      const int32_t zone = zoneAt(cells, x, y);
      if (zone == 0) continue;
      const int32_t country = countryOf(zone);
      const Vec2 center = centerOf(x, y);
      const auto isBorder = [&](int direction) {
        // Adding `sides` before the remainder keeps the index valid for both neighbours of a side:
        // -1 becomes 5 and 6 becomes 0.
        const Step step = steps[y % 2][(direction + sides) % sides];
        return zoneAt(cells, x + step.x, y + step.y) != zone;
      };
      for (int side = 0; side < sides; ++side) {
        if (!isBorder(side)) continue;
        // Where two land zones touch, each cell adds its own piece, even if one nation holds both
        // zones.
        pieces.push_back({center, side, country, false});
        for (const int next : {1, -1}) {
          if (isBorder(side + next)) continue;
          // The corner lies halfway between two directions: side 0 with `next` 1 gives 30 degrees,
          // and subtracting that vector from the centre leads to the lower left.
          const float angle = (static_cast<float>(side) + static_cast<float>(next) / 2) * turn;
          pieces.push_back({center - Vec2(std::cos(angle), std::sin(angle)) * radius, side, country, true});
        }
      }
    }
  return pieces;
}
