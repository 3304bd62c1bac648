// Directions, layers and screen shapes that several parts of the game share.
#pragma once

#include "engine/math/vector.h"

#include <cstdint>

namespace engine {
class Object;
}

namespace Common {

// The heading from one point to another on the ground, in degrees from 0 up to 360: 0 along +z, 90 along +x.
float GetRotationAngle(engine::Vec3 src, engine::Vec3 tgt);

// How far a cursor that points up turns to show the direction (x, -y), counter-clockwise in degrees. The drag
// cursor mends the two straight directions, 0 for (0, 1) and 180 for (0, -1), itself.
float GetRotationAngle(float x, float y);

// On which side of `fwd` the target lies, seen from above: 1 right, -1 left, 0 straight ahead or behind.
float AngleDir(engine::Vec3 fwd, engine::Vec3 targetDir, engine::Vec3 up);

// Moves an object and all below it to a layer, except those whose own layer is in `ignoreMask`. Only layers
// that have a name can be ignored.
void SetLayer(int32_t newLayer, engine::Object& trans, int32_t ignoreMask = 0);
bool IsValidLayer(int32_t origLayer, int32_t ignoreMask);

// The shapes of screens that layouts tell apart, by width over height.
enum class ScreenShape { other, fourToThree, threeToTwo, sixteenToNine };
ScreenShape screenShape();
float getAspectRate();  // how much larger story pictures are drawn than on a 16:9 screen

}  // namespace Common
