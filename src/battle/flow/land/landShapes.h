// What stands on the battle's land, and the blocks that its tiles are.
#pragma once

#include "battle/flow/land/landLight.h"

// The flat top of a tile; its light goes into a texture, as it carries the shadows.
struct TileTop {
  engine::Vec3 at, color;
  float half;  // of its width
  char form;
  bool isInside;
};

// The tile with all that grows on it. Its sides and the rest are added to `shape`, fires to `flames`.
TileTop buildTile(const Land& land, int x, int y, engine::Shape& shape, std::vector<engine::Flame>& flames);
