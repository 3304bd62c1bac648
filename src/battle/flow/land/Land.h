// The lie of a battle's land: what covers each tile, how high it is, and how it goes on past the map's edge.
#pragma once

#include "engine/math/vector.h"

#include <string>
#include <vector>

struct Land {
  std::vector<std::string> rows;  // a digit for each tile: the ID of its landform
  std::string ground{};           // what covers the open land: ash, rust or cinders; otherwise snow

  enum Form : char { plain = '1', woods, cliff, ford, water, ruins, embers, high };
  static constexpr int rim = 7;  // tiles past the edge that are seen, and nobody walks on

  int width() const { return rows.empty() ? 0 : static_cast<int>(rows.front().size()); }
  int height() const { return static_cast<int>(rows.size()); }
  engine::Vec3 middle() const;

  bool isInside(int x, int y) const { return x >= 0 && y >= 0 && x < width() && y < height(); }
  float beyond(int x, int y) const;  // how many tiles past the edge
  char at(int x, int y) const;
  float top(int x, int y) const;
  engine::Vec3 place(int x, int y) const { return {x, top(x, y), y}; }
};
