// The battlefield's camera: from above or from the side, in four directions and two distances.
//
// It looks at a pivot on the ground, which moves over the map. From above the whole map is in sight, and the
// pivot rests; from the side one finger drags the map along.
#pragma once

#include "core/async/OnePerScene.h"
#include "engine/math/vector.h"

#include <functional>
#include <optional>

namespace engine {
struct Motion;
}

class BFCameraControl : public OnePerScene<BFCameraControl> {
 public:
  static constexpr int32_t EVENT_MOVE_COMPLETED = 1;
  using CameraEventDelegate = std::function<void(int32_t eventCode)>;

  // Where the camera hangs, seen from the pivot.
  engine::Vec3 topViewPos{0, 60, 0}, topViewAngle{90, -90, 0};
  engine::Vec3 isoViewPos{0, 11.5f, -16}, isoViewAngle{30, 0, 0};
  engine::Vec3 pivotOffset{0, 0, -0.75f};  // from what is looked at
  std::vector<float> zoomGroup{17, 22};    // degrees from the lower edge to the upper one
  float moveFactor = 0.01f;                // units of the world for each pixel
  Ref<Object> trPivot, trOffset;

  void Init(Object& bfGO, bool isPreview, CameraEventDelegate onEvent);
  void HandleInput();  // one finger moves the map; for each fixed step

  bool isTweening() const { return isViewSwitching; }
  bool topView() const { return isTopView; }

  void MoveTo(engine::Vec3 tgtPos, bool topViewIgnore);  // glides there; from above only when not ignored
  void BackToLastView();
  void SwitchView();
  void RotateView();
  void Zoom();

  void onStep() override;

 private:
  struct Drag {
    double since;  // when the finger came down
    engine::Vec2 origin;
    engine::Vec3 lastCamPos;
  };
  struct Bounds {
    engine::Vec2 least, most;  // x and z
  };

  void CalcCameraBounding(Object& bfGO);
  void pan(engine::Vec2 moved);
  void lookFromTop();
  void lookFromSide(engine::Vec3 pivot, std::function<void()> whenThere);
  engine::Motion glide(std::function<void()> end = {});
  void ZoomTo(float zoomto);

  bool isTopView = true, isLastTopView = false;  // the latter: before the last change
  bool isViewSwitching = false;
  engine::Vec3 isoPivotAngle;                 // the first direction from the side
  engine::Vec3 lastPivotPos, lastPivotAngle;  // that the view from the side had last
  float rotateAngle = 90;
  int32_t rotateIndex = 0;
  size_t zoomIdx = 0;
  float preScreenSize = 0;  // width by height, as the view was made for it
  std::optional<Bounds> bounds;
  std::optional<Drag> drag;
  CameraEventDelegate onCameraEvent;
};
