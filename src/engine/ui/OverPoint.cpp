/*
 * Projects the target's point through the camera that shows it, then takes that pixel back through
 * the camera of the object's own layer, so that the object covers the point although two different
 * cameras may draw them.
 */
#include "engine/ui/OverPoint.h"

#include "engine/ui/UiRoot.h"
#include "engine/view/Camera.h"

namespace engine {

COMPONENT(OverPoint, target, shift, offset, camera)

void OverPoint::update() {
  if (!target) return;
  const Ref<Camera> eye = camera ? camera : Camera::forLayer(target->layer);
  const Ref<Camera> own = Camera::forLayer(object().layer);
  if (!eye || !own) return;
  Vec3 pixel = eye->worldToScreen(target->position() + shift);
  constexpr float outOfSight = 1e6f;
  // A height of a million pixels takes the object off the screen; the pixel of a point behind the
  // camera would otherwise put it somewhere in view.
  if (pixel.z <= 0) pixel.y = outOfSight;
  pixel += Vec3(offset / UiRoot::unitsPerPixelAbove(object()), 0);
  pixel.z = own->near;
  const Vec3 place = own->screenToWorld(pixel);
  const Object* parent = object().parent();
  const Vec2 local(parent ? parent->toLocal(place) : place);
  object().setLocalPosition({local, object().localPosition().z});  // it stays as deep as it lies
}

}  // namespace engine
