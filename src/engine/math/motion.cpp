/*
 * Solves a critically damped spring in closed form, with one template for numbers, vectors and
 * angles. Nothing is kept here between calls but what the caller holds in velocity.
 */
#include "engine/math/motion.h"

#include "engine/math/angles.h"

#include <cmath>

namespace engine {
namespace {

template <class T>
T spring(T current, T target, T& velocity, float time, float seconds) {
  if (time <= 0) {
    velocity = T(0);
    return target;
  }
  // From rest, (1 + 2) * e^-2 of the way, about 0.41, is left after `time` seconds.
  const float omega = 2 / time, fade = std::exp(-omega * seconds);
  const T away = current - target, pull = (velocity + away * omega) * seconds;
  velocity = (velocity - pull * omega) * fade;
  return target + (away + pull) * fade;
}

}  // namespace

float smoothDamp(float current, float target, float& velocity, float time, float seconds) {
  return spring(current, target, velocity, time, seconds);
}
Vec3 smoothDamp(Vec3 current, Vec3 target, Vec3& velocity, float time, float seconds) {
  return spring(current, target, velocity, time, seconds);
}
float smoothDampAngle(float current, float target, float& velocity, float time, float seconds) {
  // The target is put within half a turn of current: from 350 to 10 it becomes 370, so results may
  // leave 0 to 360.
  return spring(current, current + angleBetween(current, target), velocity, time, seconds);
}

}  // namespace engine
