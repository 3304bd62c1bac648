// The battlefield's camera: from above or from the side, in four directions and two distances.
#pragma once

#include "core/async/OnePerScene.h"
#include "engine/math/vector.h"

#include <functional>

class BFCameraControl : public OnePerScene<BFCameraControl> {
 public:
  using CameraEventDelegate = std::function<void(int32_t eventCode)>;

  void Init(Object& bfGO, bool isPreview, CameraEventDelegate onEvent);
  void HandleInput();  // one finger moves the map; for each fixed step

  bool isTweening() const;
  bool topView() const;

  void MoveTo(engine::Vec3 tgtPos, bool topViewIgnore);  // glides there; from above only when not ignored
  void BackToLastView();
  void SwitchView();
  void RotateView();
  void Zoom();
};
