/*
 * Ties a camera to the rectangle of a widget. look() finds the camera, projects the widget's
 * corners through the camera that shows the widget, and stores the result as the area of its own
 * camera; pixels() gives the matching size of the picture.
 */
#include "engine/ui/Viewport.h"

#include "engine/core/ActiveList.h"
#include "engine/ui/Panel.h"
#include "engine/ui/UiRoot.h"
#include "engine/view/Camera.h"
#include "engine/view/Screen.h"

#include <cmath>

namespace engine {
namespace {

constexpr float largestSide = 4096;

}  // namespace

COMPONENT(Viewport, camera, subtree, sourceCamera)

std::vector<Ref<Viewport>> Viewport::all() { return module<ActiveList<Viewport>>().all(); }

void Viewport::onEnabled() {
  Widget::onEnabled();
  module<ActiveList<Viewport>>().add(*this);
}
void Viewport::onDisabled() {
  module<ActiveList<Viewport>>().remove(*this);
  Widget::onDisabled();
}

Vec2 Viewport::pixels() const {
  const Vec2 size = Vec2(*width, *height) / UiRoot::unitsPerPixelAbove(object());
  // 300 units at 0.5 units per pixel make 600 pixels. Even an empty widget gets one pixel, and
  // scales below the root do not count.
  return glm::clamp(glm::round(size), 1.0f, largestSide);
}

void Viewport::takeCamera() {
  if (!camera) camera = object().componentInChildren<Camera>(true);
  if (camera) camera->drawsOnScreen = false;
}

const Camera* Viewport::look() {
  takeCamera();
  if (!camera) return nullptr;
  const Ref<Camera> source = sourceCamera ? sourceCamera : Camera::forLayer(object().layer);
  if (!source || !camera->isActive() || !panel() || !panel()->shows(*this)) return nullptr;

  const Rect box = rect();
  const Vec2 screen = module<Screen>().size();
  const Vec2 low = Vec2(source->worldToScreen(object().toWorld({box.x, box.y, 0}))) / screen;
  const Vec2 high = Vec2(source->worldToScreen(object().toWorld({box.right(), box.top(), 0}))) / screen;
  // In fractions of the screen: corners at 480 and 960 of 1920 pixels give x 0.25 and width 0.25.
  // It is set even when the widget turns out to lie off the screen.
  camera->area = {low.x, low.y, high.x - low.x, high.y - low.y};
  const bool isOnScreen =
      low.x < 1 && low.y < 1 && high.x > 0 && high.y > 0 && low.x < high.x && low.y < high.y;
  return isOnScreen ? camera.get() : nullptr;
}

}  // namespace engine
