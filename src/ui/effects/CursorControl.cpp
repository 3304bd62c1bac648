/*
 * Turns pixel positions into world positions and passes the drag on to a CustomCursor as scale,
 * angle and stretch. SetPosition notes the start point and time, onStep grows the cursor from that
 * time, and Drag measures from that point, so a drag needs a SetPosition or Show before it.
 */
#include "ui/effects/CursorControl.h"

#include "core/Common.h"
#include "core/async/GetOrAddComponent.h"
#include "core/geometry.h"
#include "engine/core/Engine.h"
#include "engine/view/Camera.h"
#include "engine/view/Screen.h"
#include "ui/effects/CustomCursor.h"

#include <algorithm>

COMPONENT(CursorControl, cursor, uiCam)

using engine::Vec3;

Ref<CursorControl> CursorControl::instance() {
  if (!singleton)
    singleton = GetOrAddComponent<CursorControl>(
        *engine::Engine::get().templates.instantiate("prefabs/CursorControl"));
  return singleton;
}

void CursorControl::onCreated() {
  if (!uiCam) uiCam = engine::Camera::forLayer(object().layer);
  // Init lays its points out through the cursor's own transform, so it comes before Reset, which
  // scales the cursor to zero.
  cursor->Init();
  Reset();
}

void CursorControl::Show(Vec3 position) {
  object().setActive(true);
  SetPosition(position);
}

void CursorControl::SetPosition(Vec3 position) {
  Reset();
  // Set after Reset, which would otherwise put it back to -1 and keep the cursor from growing.
  startTime = engine::Engine::get().clock.time();
  startPos = ViewportToWorldPoint(position);
  object().setPosition(startPos);
}

void CursorControl::Reset() {
  object().setLocalAngles({0, 0, 0});
  cursor->Scale(0);
  cursor->Reset();
  startTime = -1;
}

void CursorControl::onStep() {
  if (startTime < 0) return;
  // 0.05 seconds after the start this is 0.25; from 0.2 seconds on it is 1 or more, and the
  // growing ends.
  const auto grown = static_cast<float>((engine::Engine::get().clock.time() - startTime) / CURSOR_SCALE_TIME);
  cursor->Scale(std::min(grown, 1.0f));
  if (grown >= 1) startTime = -1;
}

// Upwards is 0 degrees; it turns counter-clockwise.
void CursorControl::Drag(Vec3 position) {
  const Vec3 place = ViewportToWorldPoint(position), way = place - startPos;
  const float length = glm::length(way);
  if (glm::length(place - lastPos) < 1e-5f || length <= 1e-5f) return;
  float angle = Common::GetRotationAngle(way.x / length, -way.y / length);
  // A purely vertical way is settled by hand: (0, 3) gives 0 and (0, -3) gives 180.
  if (way.x == 0) angle = way.y < 0 ? 180 : 0;
  object().setLocalAngles({0, 0, angle});
  cursor->Stretch(length);
  lastPos = place;
}

Vec3 CursorControl::ViewportToWorldPoint(Vec3 position) const {
  const auto& screen = engine::module<engine::Screen>();
  const engine::Vec2 size = screen.size();
  if (!uiCam)
    return {std::nearbyint(position.x - size.x * 0.5f), std::nearbyint(position.y - size.y * 0.5f),
            position.z};
  // Pixels become shares of the screen, held to its edges: on 1000 by 600, (1200, 300) gives (1,
  // 0.5). Without a camera the same point would be (700, 0), counted from the middle and not
  // clamped.
  return uiCam->viewportToWorld(
      {std::clamp(position.x / size.x, 0.0f, 1.0f), std::clamp(position.y / size.y, 0.0f, 1.0f), position.z});
}
