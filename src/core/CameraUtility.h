// Keeps the picture of its object's camera in a shape that the game was designed for, with plain bars around
// it.
#pragma once

#include "core/prelude.h"
#include "engine/view/Camera.h"

class CameraUtility : public Component {
 public:
  engine::Vec2 aspect{4, 3};  // for screens narrower than 1.3 to 1; wider ones get 4:3, 3:2 or 16:9
  engine::Color backgroundColor{0, 0, 0, 1};

  void onFirstActive() override;

 private:
  void createBackgroundCamera();
  void fit();

  Ref<engine::Camera> _camera;
  static inline Ref<engine::Camera> _backgroundCamera;  // one for all: it goes with its scene
};
