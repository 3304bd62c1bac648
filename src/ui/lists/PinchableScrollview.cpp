/*
 * Adds zooming to a scroll view by scaling a container put around its content. A pinch changes the
 * scale step by step during a drag, while ZoomTo and ResetZoom animate scale and position
 * together. When a CenterOnChild is given, settle lets it decide where the content rests.
 */
#include "ui/lists/PinchableScrollview.h"

#include "engine/core/Engine.h"
#include "engine/input/Input.h"
#include "engine/tween/motions.h"
#include "engine/ui/PanelSpring.h"
#include "ui/lists/CenterOnChild.h"

#include <algorithm>

COMPONENT(PinchableScrollview, centerOnChild, scale, relativePositionOnReset, FinishZoom)

namespace {
const engine::Motion zoomMotion{.seconds = 0.5f, .ease = engine::Ease::expoOut};
}

void PinchableScrollview::onCreated() {
  // The old scale names the axes that move: (1, 0) is horizontal, (0, 1) vertical, (1, 1)
  // unrestricted, and (0.5, 1) becomes a custom movement. It is zeroed as it is read, so it is
  // converted only once.
  if (movement != Movement::custom && glm::dot(scale, scale) > 0.001f) {
    const engine::Vec2 axes(std::exchange(scale, engine::Vec3(0)));
    const bool isOnAxes = (axes.x == 0 || axes.x == 1) && (axes.y == 0 || axes.y == 1);
    if (!isOnAxes) customMovement = axes;
    movement = !isOnAxes     ? Movement::custom
               : axes.y == 0 ? Movement::horizontal
               : axes.x == 0 ? Movement::vertical
                             : Movement::unrestricted;
  }
  const auto third = [](float along) { return along == 0 ? 0 : along == 1 ? 2 : 1; };
  // A pivot other than topLeft is kept. The cast needs the Pivot values to run row by row, three
  // to a row: (0.5, 1) gives 3 * 2 + 1 = 7.
  if (contentPivot == engine::Pivot::topLeft)
    contentPivot =
        static_cast<engine::Pivot>(3 * third(relativePositionOnReset.y) + third(relativePositionOnReset.x));
}

bool PinchableScrollview::settle(bool isReleased) {
  // False means that nothing was done here. A release recenters even when the centring component
  // is inactive.
  if (!centerOnChild || !(isReleased || centerOnChild->isActive())) return false;
  if (isReleased || centerOnChild->nextPageThreshold == 0) {
    centerOnChild->recenter();
  } else {
    // With a page threshold set and no release, the content is only stopped, not recentered.
    momentum_ = engine::Vec3(0);
    wheel_ = 0;
  }
  return true;
}

void PinchableScrollview::onEnabled() {
  if (sclchild) return;
  // The children are taken before the container exists, so that it is not among those moved into
  // it.
  const auto content = object().children();
  sclchild = Object::make("Zoom", &object());
  for (const auto& child : content) child->setParent(sclchild.get());
}

void PinchableScrollview::press(bool down) {
  mPinchLength = 0;  // a finger that comes back may lie elsewhere
  ScrollView::press(down);
}

void PinchableScrollview::drag() {
  ScrollView::drag();
  PinchZoom();
}

void PinchableScrollview::PinchZoom() {
  if (!pressed_ || !isActive() || !shouldMove_) return;
  const auto& touches = engine::module<engine::Input>().touches();
  const auto first = std::ranges::find(touches, dragId_, &engine::Touch::id);
  // The partner is the first touch that isn't the dragging one; further fingers are ignored.
  const auto other =
      std::ranges::find_if(touches, [&](const engine::Touch& touch) { return touch.id != dragId_; });
  if (first == touches.end() || other == touches.end()) return;
  const float length = glm::length(first->position - other->position);
  if (length == 0) return;  // it would scale the content to nothing, for good
  // The first step only measures. After that the scale follows the ratio of the distances: from
  // 200 to 300 pixels it grows by 1.5.
  if (mPinchLength > 0) sclchild->setLocalScale(sclchild->localScale() * (length / mPinchLength));
  mPinchLength = length;
}

void PinchableScrollview::ZoomTo(engine::Vec3 scl, engine::Vec3 org) {
  // The offset is multiplied by the zoom because it grows with the content: org (100, 0, 0) at scl
  // (2, 2, 1) leads to (200, 0, 0).
  engine::PanelSpring::start(object(), scl * org);
  engine::Motion motion = zoomMotion;
  motion.end = [this] { FinishZoom(); };
  engine::scaleTo(sclchild, {scl.x, scl.y, sclchild->localScale().z}, std::move(motion));
}

void PinchableScrollview::ResetZoom() {
  engine::PanelSpring::start(object(), {0, 0, 0});
  engine::scaleTo(sclchild, {1, 1, 1}, zoomMotion);
}

void PinchableScrollview::FinishZoom() {
  // The old bounds belong to the former scale, so they are dropped before the content is held
  // within them.
  invalidateBounds();
  restrictWithinBounds(false);
}
