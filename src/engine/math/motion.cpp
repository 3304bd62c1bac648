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
  const float omega = 2 / time, fade = std::exp(-omega * seconds);
  const T away = current - target, pull = (velocity + away * omega) * seconds;
  velocity = (velocity - pull * omega) * fade;
  return target + (away + pull) * fade;
}

}  // namespace

float smoothDamp(float current, float target, float& velocity, float time, float seconds) {
  return spring(current, target, velocity, time, seconds);
}
Vec2 smoothDamp(Vec2 current, Vec2 target, Vec2& velocity, float time, float seconds) {
  return spring(current, target, velocity, time, seconds);
}
Vec3 smoothDamp(Vec3 current, Vec3 target, Vec3& velocity, float time, float seconds) {
  return spring(current, target, velocity, time, seconds);
}
float smoothDampAngle(float current, float target, float& velocity, float time, float seconds) {
  return spring(current, current + angleBetween(current, target), velocity, time, seconds);
}

float moveTowards(float current, float target, float step) {
  const float way = target - current;
  return std::abs(way) <= step ? target : current + std::copysign(step, way);
}

Vec3 moveTowards(Vec3 current, Vec3 target, float step) {
  const Vec3 way = target - current;
  const float distance = length(way);
  return distance <= step || distance == 0 ? target : current + way * (step / distance);
}

float moveTowardsAngle(float current, float target, float step) {
  return moveTowards(current, current + angleBetween(current, target), step);
}

}  // namespace engine
