// The way towards a target, asked for once a frame: a spring that settles without swinging.
#pragma once

#include "engine/math/vector.h"

namespace engine {

// The exact critically damped spring: any frame length leads through the same places. `time` is about how
// long the way takes; `velocity` is the caller's to keep between frames.
float smoothDamp(float current, float target, float& velocity, float time, float seconds);
Vec3 smoothDamp(Vec3 current, Vec3 target, Vec3& velocity, float time, float seconds);
float smoothDampAngle(float current, float target, float& velocity, float time, float seconds);  // degrees

}  // namespace engine
