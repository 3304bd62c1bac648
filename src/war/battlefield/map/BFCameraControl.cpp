/*
 * Moves the camera by two nested objects: trPivot carries the place on the ground and the
 * direction, trOffset the distance and tilt. Init must come first, as it sets the bounds and the
 * first direction. A glide sets isViewSwitching, and until its end clears it, switching, rotating,
 * MoveTo and dragging are refused. lastPivotPos and lastPivotAngle keep the side view while the
 * camera is above. Zoom is separate and changes only the cameras' field of view.
 */
#include "war/battlefield/map/BFCameraControl.h"

#include "core/Debug.h"
#include "engine/core/Engine.h"
#include "engine/input/Input.h"
#include "engine/math/angles.h"
#include "engine/tween/motions.h"
#include "engine/view/Camera.h"
#include "engine/view/Collider.h"
#include "engine/view/Screen.h"

#include <algorithm>

using engine::Vec2;
using engine::Vec3;

COMPONENT(BFCameraControl, topViewPos, topViewAngle, isoViewPos, isoViewAngle, pivotOffset, zoomGroup,
          moveFactor, trPivot, trOffset)

namespace {

constexpr int32_t maxRotateNum = 3;  // the last of the directions
constexpr float moveTime = 0.5f, zoomTime = 0.2f;

}  // namespace

void BFCameraControl::Init(Object& bfGO, bool isPreview, CameraEventDelegate onEvent) {
  CalcCameraBounding(bfGO);
  trOffset->setLocalPosition(topViewPos);
  trOffset->setLocalAngles(topViewAngle);
  rotateAngle = isPreview ? -90 : 90;
  // Half a turn step puts the first side view on a diagonal: 45 degrees, or -45 in a preview.
  isoPivotAngle = lastPivotAngle = {0, rotateAngle / 2, 0};
  trPivot->setLocalAngles({0, 0, 0});
  onCameraEvent = std::move(onEvent);
}

// The map's own box is no more than that area, and in the way of taps.
void BFCameraControl::CalcCameraBounding(Object& bfGO) {
  const auto area = bfGO.component<engine::BoxCollider>();
  // Without the box the bounds stay empty, and HandleInput then allows no dragging.
  if (!area) return Debug::Log("Battlefield without camera area !!!");
  // A centre of 10 with a size of 40 gives -10 to 30 on that axis.
  const Vec2 middle(area->center.x, area->center.z), half = Vec2(area->size.x, area->size.z) / 2.0f;
  bounds = {middle - half, middle + half};
  area->setEnabled(false);
}

// --- the view from above and from the side ---

engine::Motion BFCameraControl::glide(std::function<void()> end) {
  return {.seconds = moveTime, .end = std::move(end)};
}

void BFCameraControl::lookFromTop() {
  isViewSwitching = true;
  engine::stopMotions(object());
  // The four motions last equally long, so the end of this one speaks for all.
  engine::moveLocalTo(trOffset, topViewPos, glide([this] { isViewSwitching = false; }));
  engine::turnTo(trOffset, topViewAngle, glide());
  engine::moveTo(trPivot, {0, 0, 0}, glide());
  engine::turnTo(trPivot, {0, 0, 0}, glide());
  isTopView = true;
}

void BFCameraControl::lookFromSide(Vec3 pivot, std::function<void()> whenThere) {
  isViewSwitching = true;
  engine::stopMotions(object());
  engine::moveLocalTo(trOffset, isoViewPos, glide([this, whenThere = std::move(whenThere)] {
                        // Cleared before the call, so that whenThere may itself start another
                        // move.
                        isViewSwitching = false;
                        if (whenThere) whenThere();
                      }));
  engine::turnTo(trOffset, isoViewAngle, glide());
  engine::moveTo(trPivot, pivot, glide());
  engine::turnTo(trPivot, lastPivotAngle, glide());
  isTopView = false;
}

void BFCameraControl::SwitchView() {
  if (isViewSwitching) return;
  isLastTopView = isTopView;
  if (isTopView) {
    lookFromSide(lastPivotPos, nullptr);
    return ZoomTo(zoomGroup.front());
  }
  // Saved before the glide, which takes the pivot back to zero.
  lastPivotPos = trPivot->position();
  lastPivotAngle = trPivot->localAngles();
  lookFromTop();
  preScreenSize = 0;  // the next frame has the whole map in sight again
}

void BFCameraControl::MoveTo(Vec3 tgtPos, bool topViewIgnore) {
  if (isViewSwitching || (isTopView && topViewIgnore)) return;
  if (!topViewIgnore) isLastTopView = isTopView;  // a result shown meanwhile does not change the way back
  // The offset is turned with the view, so it lies on the same side as seen by the camera. At
  // angle 0 a target at z = 10 puts the pivot at 9.25.
  lastPivotPos = tgtPos + engine::fromAngles(lastPivotAngle) * pivotOffset;
  lookFromSide(lastPivotPos, [this] {
    if (onCameraEvent) onCameraEvent(EVENT_MOVE_COMPLETED);
  });
}

void BFCameraControl::BackToLastView() {
  if (isLastTopView) lookFromTop();
}

void BFCameraControl::RotateView() {
  if (isViewSwitching || isTopView) return;
  rotateIndex = rotateIndex < maxRotateNum ? rotateIndex + 1 : 0;
  // Counted from the first direction and not added to the last. With a step of 90 this gives 45,
  // 135, 225, 315 and then 45 again.
  lastPivotAngle = isoPivotAngle + Vec3(0, static_cast<float>(rotateIndex) * rotateAngle, 0);
  isViewSwitching = true;
  engine::turnTo(trPivot, lastPivotAngle, glide([this] { isViewSwitching = false; }));
}

// --- how much is in sight ---

void BFCameraControl::onStep() {
  constexpr float widest = 16.0f / 9, across = 30;  // degrees from the left edge to the right one
  const Vec2 screen = engine::module<engine::Screen>().size();
  // A narrower screen needs a larger vertical angle for the same width: 16:9 gives about 16.9
  // degrees, 4:3 gives 22.5. Anything wider than 16:9 counts as 16:9.
  const float aspect = std::min(widest, screen.x / screen.y);
  if (std::exchange(preScreenSize, aspect) != aspect) ZoomTo(across / aspect);
}

void BFCameraControl::Zoom() {
  // Wraps around, so zoomGroup must not be empty.
  zoomIdx = (zoomIdx + 1) % zoomGroup.size();
  ZoomTo(zoomGroup[zoomIdx]);
}

void BFCameraControl::ZoomTo(float zoomto) {
  const auto cameras = trPivot->componentsInChildren<engine::Camera>();
  if (cameras.empty()) return;
  engine::runValue(this, cameras.front()->fieldOfView, zoomto, {.seconds = zoomTime}, [cameras](float nfov) {
    for (const auto& camera : cameras) camera->fieldOfView = nfov;
  });
}

// --- the player's finger ---

void BFCameraControl::HandleInput() {
  auto& input = engine::module<engine::Input>();
  // Dropping the drag here means that a finger held through a glide must come down anew to move
  // the map.
  if (!bounds || isTopView || isViewSwitching) return drag.reset();
  // A second finger only pauses the drag; since tells below whether the one that stays is the one
  // that began it.
  if (input.touches().size() != 1) return;
  const engine::Touch& touch = input.touches().front();
  if (touch.phase == engine::Touch::began && !input.objectAt(touch.position))
    drag = {touch.since, touch.position, trPivot->localPosition()};
  if (touch.phase == engine::Touch::ended) drag.reset();
  if (touch.phase == engine::Touch::moved && drag && drag->since == touch.since)
    pan(touch.position - drag->origin);
}

void BFCameraControl::pan(Vec2 moved) {
  // The signs are turned so that the ground follows the finger: 100 pixels to the right move the
  // pivot one unit to its left at a factor of 0.01. Measured from the start of the drag, so steps
  // do not add up errors.
  Vec3 at = drag->lastCamPos + trPivot->localRotation() * Vec3(-moved.x, 0, -moved.y) * moveFactor;
  at.x = std::clamp(at.x, bounds->least.x, bounds->most.x);
  // The y of the bounds holds the z of the world.
  at.z = std::clamp(at.z, bounds->least.y, bounds->most.y);
  trPivot->setLocalPosition(at);
}
