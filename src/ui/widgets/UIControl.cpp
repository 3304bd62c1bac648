/*
 * Carries a battle point into the interface by way of the viewport: the terrain camera projects
 * it, and the interface camera turns that position back into a world point. `instance` must be set
 * before.
 */
#include "ui/widgets/UIControl.h"

#include "core/Common.h"
#include "engine/view/Camera.h"

COMPONENT(UIControl, rootGO, uiCam)

engine::Vec3 UIControl::WorldPointToUIPoint(engine::Vec3 worldPos) {
  const auto battle = engine::Camera::forLayer(Common::LAYER_TERRAIN);
  engine::Vec3 place = uiCamera()->viewportToWorld(battle->worldToViewport(worldPos));
  place.z = 0;
  return place;
}
