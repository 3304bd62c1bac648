// Of maps that would name each tile, and which units are born there. None does yet.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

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
