// Where a map scene's tiles lie. It stands on the scene's object "Map".
#pragma once

#include "core/prelude.h"
#include "engine/math/vector.h"

class GridDefine : public Component {
 public:
  int32_t xCount = 0, yCount = 0;
  std::vector<engine::Vec3> tiles;  // the middle of each, row by row, in the world
};
