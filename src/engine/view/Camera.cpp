/*
 * Sorts the active cameras and converts points between the world, the viewport and the screen.
 * Each conversion builds its matrices afresh from the object's place and the fields, so nothing
 * has to be updated after a change.
 */
#include "engine/view/Camera.h"

#include "engine/core/ActiveList.h"
#include "engine/math/projection.h"
#include "engine/view/Screen.h"

#include <algorithm>

namespace engine {
COMPONENT(Camera, order, layers, area, clear, background, orthographic, size, fieldOfView, near, far, aspect,
          takesTouches)

void Camera::onEnabled() { module<ActiveList<Camera>>().add(*this); }
void Camera::onDisabled() { module<ActiveList<Camera>>().remove(*this); }

std::vector<Ref<Camera>> Camera::all() {
  auto cameras = module<ActiveList<Camera>>().all();
  // Stable, so cameras of equal `order` keep their places in the active list.
  std::ranges::stable_sort(cameras, {}, [](const Ref<Camera>& camera) { return camera->order; });
  return cameras;
}

Ref<Camera> Camera::forLayer(int layer) {
  Ref<Camera> last;
  // No early exit: the match with the highest `order` wins, and among equals the later one. Null
  // when none draws the layer.
  for (const auto& camera : all())
    if (camera->drawsOnScreen && camera->draws(layer)) last = camera;
  return last;
}

Rect Camera::pixels() const {
  const Vec2 screen = module<Screen>().size();
  return {area.x * screen.x, area.y * screen.y, area.width * screen.x, area.height * screen.y};
}

float Camera::ratio() const {
  const Rect shown = pixels();
  // A positive `aspect` overrides the shape of the area. Otherwise half the width of 1920 by 1080
  // gives 960 / 1080, about 0.89; an area without height gives 1 instead of a division by zero.
  return aspect > 0 ? aspect : shown.height > 0 ? shown.width / shown.height : 1;
}

Mat4 Camera::view() const { return viewFrom(object().position(), object().rotation()); }

Mat4 Camera::projection() const {
  // The qualified name is needed, because the field `orthographic` hides the function.
  return orthographic ? engine::orthographic(size, ratio(), near, far)
                      : perspective(fieldOfView, ratio(), near, far);
}

// Viewport points run from 0 to 1 across the camera's own area, while the screen versions below
// use its rectangle in pixels.
Vec3 Camera::worldToViewport(Vec3 world) const {
  return toViewport(world, view(), projection(), {0, 0, 1, 1});
}
Vec3 Camera::viewportToWorld(Vec3 point) const {
  return fromViewport(point, view(), projection(), {0, 0, 1, 1});
}
Vec3 Camera::worldToScreen(Vec3 world) const { return toViewport(world, view(), projection(), pixels()); }
Vec3 Camera::screenToWorld(Vec3 point) const { return fromViewport(point, view(), projection(), pixels()); }
Ray Camera::rayThrough(Vec2 screen) const {
  return engine::rayThrough(screen, view(), projection(), pixels());
}

}  // namespace engine
