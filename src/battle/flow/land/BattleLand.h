// The map of a battle, made from a row of digits for each row of tiles: its ground and sky, the steps that
// rays hit, and where its tiles lie.
//
// It stands on the map scene's object "Map", which it puts into the middle of the tiles, as the whole map is
// turned about it.
#pragma once

#include "battle/flow/land/LandGround.h"
#include "engine/core/SideWork.h"
#include "engine/view/SurfaceView.h"

class BattleLand : public engine::SurfaceView {
 public:
  std::vector<std::string> rows;  // LandformDSData ids
  std::string ground;             // see Land

  void bake();  // begins, on other threads: behind the loading screen, and never where nobody looks
  bool isBaked();

  void onCreated() override;
  void collect(std::vector<engine::Surface>& out) override;

 private:
  void addSteps(const Land& land);

  std::vector<engine::MeshPtr> meshes;
  engine::SideWork<LandGround> baking;
};
