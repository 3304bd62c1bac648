// Marks the tile to which the player has sent a unit.
#pragma once

#include "core/async/OnePerScene.h"
#include "engine/math/vector.h"

class TileSelectionIndicator : public OnePerScene<TileSelectionIndicator> {
 public:
  static void Show(engine::Vec3 pos);
  static void Hide();
};
