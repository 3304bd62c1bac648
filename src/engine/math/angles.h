// Turns in left-handed space (y up, forward +z), as Euler angles in degrees, turned z, x, y.
#pragma once

#include "engine/math/vector.h"

namespace engine {

Quat fromAngles(Vec3 degrees);
Vec3 toAngles(Quat rotation);  // each from 0 up to 360
Quat lookRotation(Vec3 forward, Vec3 up = Vec3(0, 1, 0));

}  // namespace engine
