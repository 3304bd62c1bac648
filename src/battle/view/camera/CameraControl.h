// The battle's camera: it looks down on the map, follows units, and closes in on a fight.
#pragma once

#include "core/async/OnePerScene.h"
#include "engine/math/vector.h"

#include <array>
#include <functional>

class Unit;
struct MapDefine;

namespace engine {
class Camera;
}

class CameraControl : public OnePerScene<CameraControl> {
 public:
  static constexpr int32_t EVENT_MOVE_TO_COMPLETED = 1;
  using CameraEventDelegate = std::function<void(int32_t eventCode)>;
  void Init(const MapDefine& mapDefine, CameraEventDelegate onEvent);
  static Ref<engine::Camera> mainCamera();  // null without a scene

  void HandleInput();  // one finger moves the map

  // At once when forced, else in a glide; with `needCallback` the event tells the end, on a later frame.
  void MoveTo(const Object& tran, bool needCallback, bool isForce);
  void Follow(const Object& t);
  void UnFollow();

  void Zoom();
  void Rotate();
  void Shake();
  void Shake(float amount, float time);

  // Closes in on a fight, which then begins, and leaves it again.
  void PlayFightMode(engine::Vec3 expectedPos, float expectedZoom);
  void EndFightMode(bool needMove);
  void PlayUltimateMode();
  void StopUltimateMode();

  // How far the camera stands back, now and at each level.
  struct ZoomStruct {
    engine::Vec3 pos, rot;
    float zoomRate;
  };
  static constexpr std::array<ZoomStruct, 4> zoomSet{{{{0, 7, -10}, {35, 45, 0}, 0},
                                                      {{0, 12, -10}, {50, 45, 0}, 7},
                                                      {{0, 12, -10}, {50, 45, 0}, 20},
                                                      {{0, 0, 0}, {90, 0, 0}, 30}}};
  int32_t zoomIndex = 1;
  float curZoom() const { return zoom; }

  Ref<engine::Camera> mainCam, fightCam, ultimateCam;

 private:
  CameraEventDelegate onCameraEvent;
  float zoom = zoomSet[1].zoomRate;
};
