// Marks the tile to which the player has sent a unit.
#pragma once

#include "core/async/OnePerScene.h"
#include "engine/math/vector.h"

class TileSelectionIndicator : public OnePerScene<TileSelectionIndicator> {
 public:
  static constexpr float initPos = 0.01f;  // above the tile

  static void Show(engine::Vec3 pos);
  static void Hide();

  void onCreated() override;

 private:
  void setPos(engine::Vec3 pos);
};
