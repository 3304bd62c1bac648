/*
 * Moves the target, or its own object, by adding the dragged pixels to its screen position and
 * turning the sum back into a world position.
 */
#include "engine/ui/DragObject.h"

#include "engine/core/Engine.h"
#include "engine/input/Input.h"
#include "engine/view/Camera.h"

namespace engine {

COMPONENT(DragObject, target, axes)

void DragObject::onDrag(Vec2 pixels) {
  Object& moving = target ? *target : object();
  const auto& camera = module<Input>().lastCamera;
  if (!camera) return;
  // Kept and restored below, because the way through the camera can change the local z.
  const float depth = moving.localPosition().z;
  moving.setPosition(
      camera->screenToWorld(camera->worldToScreen(moving.position()) + Vec3(pixels * axes, 0)));
  const Vec3 place = moving.localPosition();
  moving.setLocalPosition({place.x, place.y, depth});
  moved.raise();
}

}  // namespace engine
