// A spot of light that faces whoever looks.
#pragma once

#include "engine/view/SurfaceView.h"

class LensFlare : public engine::SurfaceView {
 public:
  float size = 1;

  void onCreated() override;
  void collect(std::vector<engine::Surface>& out) override;

 private:
  engine::Mesh mesh;
};
