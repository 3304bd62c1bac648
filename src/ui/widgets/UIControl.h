// The user interface of a scene, for those who need its root or camera, or a place in it over a point of the
// battle.
#pragma once

#include "core/prelude.h"

namespace engine {
class Camera;
}

class UIControl : public Component {
 public:
  Ref<Object> rootGO;
  Ref<engine::Camera> uiCam;
  static inline Ref<UIControl> instance;

  static Ref<Object> uiRoot() { return instance->rootGO; }
  static Ref<engine::Camera> uiCamera() { return instance->uiCam; }
  static engine::Vec3 WorldPointToUIPoint(engine::Vec3 worldPos);  // in the world, at depth 0

  void onFirstActive() override { instance = this; }
};
