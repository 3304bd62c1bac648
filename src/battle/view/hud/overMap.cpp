/*
 * Puts an interface object over a battle point and gives the scale for such objects; both read the
 * current camera at each call, so callers repeat them as it moves.
 */
#include "battle/view/hud/overMap.h"

#include "battle/flow/BattleBase.h"
#include "battle/view/camera/CameraControl.h"
#include "engine/view/Camera.h"

void putOverMap(Object& moving, engine::Vec3 point) {
  const Ref<engine::Camera> camera = CameraControl::mainCamera();
  const bool isSeen = camera && camera->worldToViewport(point).z > 0;
  // A depth of 0 or less is not in front of the camera; the object then goes to y 1000, as it also
  // does without a camera.
  moving.setPosition(isSeen ? BattleBase::WorldPointToUIPoint(point) : engine::Vec3(0, 1000, 0));
}

float scaleOverMap() {
  const float usual = CameraControl::zoomSet[1].zoomRate;
  const float zoom = CameraControl::instance ? CameraControl::instance->curZoom() : usual;
  // At the usual zoom the sum is 1.2 and is capped at 1, so shrinking starts only at 1.25 times
  // that zoom; at twice the zoom the result is 0.7.
  return zoom < usual ? 1 : std::min(1.0f, usual / zoom + 0.2f);
}
