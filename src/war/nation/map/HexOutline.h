// The borders of the 36 zones on the national map, which are patches of six-sided cells.
//
// A cell has a piece on each side where its zone ends, in the colour of the zone's nation. Where such a side
// meets one within the zone, a small piece closes the corner.
#pragma once

#include "engine/math/vector.h"

#include <functional>
#include <vector>

class HexOutline {
 public:
  struct Piece {
    engine::Vec2 place;
    int direction;  // from 0 to 5, in steps of 60 degrees; 0 is the cell's left side
    int32_t country;
    bool isCorner;
  };
  using Rows = std::vector<std::vector<int32_t>>;  // the zone of each cell; 0 is the sea

  static const Rows& mapDef();  // the lands of this war

  // `origin` and `step` place the cells: their differences are a cell's width and the height of a row.
  HexOutline(engine::Vec2 origin, engine::Vec2 second) : origin_(origin), size_(second - origin) {}

  engine::Vec2 centerOf(int x, int y) const;
  std::vector<Piece> around(const Rows& cells, const std::function<int32_t(int32_t zone)>& countryOf) const;

 private:
  engine::Vec2 origin_, size_;
};
