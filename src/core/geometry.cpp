/*
 * Turns directions into angles, moves object trees between layers and sorts screens into shape
 * classes. It keeps no state: the screen's size is asked for on each call.
 */
#include "core/geometry.h"

#include "engine/core/Engine.h"
#include "engine/core/layers.h"
#include "engine/view/Screen.h"

#include <cmath>

namespace Common {
namespace {

constexpr float degrees = 57.29578f;

}  // namespace

float GetRotationAngle(engine::Vec3 src, engine::Vec3 tgt) {
  // x comes first so that 0 lies along +z; a target along -x gives -90, which becomes 270 below.
  const float angle = std::atan2(tgt.x - src.x, tgt.z - src.z) * degrees;
  if (angle >= 0) return angle;
  return angle + 360 < 360 ? angle + 360 : 0;  // a hair left of straight ahead rounds up to the full turn
}

float GetRotationAngle(float x, float y) {
  if (x == 0) return y < 0 ? 180 : 0;
  if (y == 0) return x > 0 ? 270 : 90;
  // The acute angle from the vertical, placed by quadrant: (1, 1) gives 45, then 180 + 45 = 225.
  // The axes are gone by now, so nothing divides by 0.
  const float angle = std::atan(std::abs(x) / std::abs(y)) * degrees;
  if (x > 0) return y > 0 ? 180 + angle : 360 - angle;
  return y > 0 ? 180 - angle : angle;
}

float AngleDir(engine::Vec3 fwd, engine::Vec3 targetDir, engine::Vec3 up) {
  const float side = dot(cross(fwd, targetDir), up);
  return static_cast<float>((side > 0) - (side < 0));
}

void SetLayer(int32_t newLayer, engine::Object& trans, int32_t ignoreMask) {
  if (IsValidLayer(trans.layer, ignoreMask)) trans.layer = newLayer;
  // Children are visited even when their parent was ignored.
  for (size_t i = 0; i < trans.childCount(); ++i) SetLayer(newLayer, trans.child(i), ignoreMask);
}

bool IsValidLayer(int32_t origLayer, int32_t ignoreMask) {
  return engine::layerName(origLayer).empty() || (ignoreMask >> origLayer & 1) == 0;
}

ScreenShape screenShape() {
  const engine::Vec2 screen = engine::module<engine::Screen>().size();
  const float ratio = screen.x / screen.y;
  // Limits lie a little below the nominal ratios and must be tested from wide to narrow; 16:10 is
  // 1.6 and counts as 3:2.
  if (ratio >= 1.7) return ScreenShape::sixteenToNine;
  if (ratio >= 1.5f) return ScreenShape::threeToTwo;
  if (ratio >= 1.3) return ScreenShape::fourToThree;
  return ScreenShape::other;
}

// 16:9 divided by the shape's own ratio: 1.7777778 / 1.5 = 1.1851852. Other shapes count as
// square.
float getAspectRate() {
  switch (screenShape()) {
    case ScreenShape::fourToThree:
      return 1.3333333f;
    case ScreenShape::threeToTwo:
      return 1.1851852f;
    case ScreenShape::sixteenToNine:
      return 1;
    case ScreenShape::other:
      break;
  }
  return 1.7777778f;
}

}  // namespace Common
