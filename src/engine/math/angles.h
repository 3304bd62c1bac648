// Turns as Euler angles in degrees: about z first, then x, then y. Also the way round a circle that is
// shorter.
#pragma once

#include "engine/math/vector.h"

namespace engine {

Quat fromAngles(Vec3 degrees);
Vec3 toAngles(Quat rotation);  // each from 0 up to 360
Quat lookRotation(Vec3 forward, Vec3 up = Vec3(0, 1, 0));

Quat nlerp(Quat from, Quat to, float t);  // the shorter way; quicker than slerp, and less even
Vec3 slerp(Vec3 from, Vec3 to,
           float t);  // the direction turns evenly while the length runs from one to the other

float angleBetween(float from, float to);  // the shorter way, above -180 up to 180

}  // namespace engine
