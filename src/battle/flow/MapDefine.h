// The map of a battle: the scene that shows it, its size in tiles, and the landform of each tile. It comes as
// JSON with the battle's background row.
#pragma once

#include "core/prelude.h"

struct MapDefine {
  Text terrainName{};
  int32_t width{};
  int32_t height{};
  std::vector<int32_t> tiles{};  // LandformDSData ids, row by row

  // Whoever should stand on a tile that is missing would be left out, and the battle be won without enemies.
  bool isWhole() const { return !tiles.empty() && int64_t{width} * height <= std::ssize(tiles); }
};
RECORD(MapDefine, terrainName, width, height, tiles)

// Of maps that would name each tile, and which units are born there. None does yet.
struct TileUnitDefine {
  std::string id;
  int32_t tileID = 0, unitID = 0, startTurn = 0, intervalNum = 0, bornNum = 0;
};
struct TileDefine {
  int32_t id = 0;
  std::string name;
  float posX = 0, posY = 0, posZ = 0;
  int32_t type = 0;
  std::vector<TileUnitDefine> tileUnitDefines;
};
