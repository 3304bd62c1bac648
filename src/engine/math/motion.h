// Ways towards a target that are called once a frame: a spring that settles without swinging, and steps of a
// greatest length.
#pragma once

#include "engine/math/vector.h"

namespace engine {

// The exact critically damped spring: any frame length leads through the same places. `time` is about how
// long the way takes; `velocity` is the caller's to keep between frames.
float smoothDamp(float current, float target, float& velocity, float time, float seconds);
Vec2 smoothDamp(Vec2 current, Vec2 target, Vec2& velocity, float time, float seconds);
Vec3 smoothDamp(Vec3 current, Vec3 target, Vec3& velocity, float time, float seconds);
float smoothDampAngle(float current, float target, float& velocity, float time, float seconds);  // degrees

float moveTowards(float current, float target, float step);
Vec3 moveTowards(Vec3 current, Vec3 target, float step);
float moveTowardsAngle(float current, float target, float step);  // degrees

}  // namespace engine
