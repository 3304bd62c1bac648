// The map of a battle: the scene that shows it, its size in tiles, and the landform of each tile. It comes as
// JSON with the battle's background row.
#pragma once

#include "core/prelude.h"

struct MapDefine {
  Text terrainName{};
  int32_t width{};
  int32_t height{};
  std::vector<int32_t> tiles{};  // LandformDSData ids, row by row
};
RECORD(MapDefine, terrainName, width, height, tiles)
