#include "engine/ui/DragObject.h"

#include "engine/ui/UiRoot.h"

namespace engine {

COMPONENT(DragObject, target, axes)

void DragObject::onDrag(Vec2 pixels) {
  Object& moving = target ? *target : object();
  const Vec2 way = pixels * UiRoot::unitsPerPixelAbove(moving) * axes;
  moving.setLocalPosition(moving.localPosition() + Vec3(way, 0));
  moved.raise();
}

}  // namespace engine
