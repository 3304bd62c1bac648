#include "engine/math/angles.h"

#include <cmath>

namespace engine {
namespace {

constexpr float degree = 0.017453292519943295f;

Quat turn(float degrees, Vec3 axis) {
  const float half = degrees * degree / 2;
  return Quat(std::cos(half), axis * std::sin(half));
}

float positive(float radians) {
  const float degrees = radians / degree;
  return degrees < 0 ? degrees + 360 : degrees;
}

}  // namespace

Quat fromAngles(Vec3 degrees) {
  return turn(degrees.y, {0, 1, 0}) * turn(degrees.x, {1, 0, 0}) * turn(degrees.z, {0, 0, 1});
}

Vec3 toAngles(Quat rotation) {
  const Vec3 right = rotation * Vec3(1, 0, 0), up = rotation * Vec3(0, 1, 0),
             forward = rotation * Vec3(0, 0, 1);
  const float x = std::asin(glm::clamp(-forward.y, -1.0f, 1.0f));
  // Straight up or down, the turns about y and z are one: all of it goes to y.
  if (std::abs(forward.y) > 0.99999f) return {positive(x), positive(std::atan2(-right.z, right.x)), 0};
  return {positive(x), positive(std::atan2(forward.x, forward.z)), positive(std::atan2(right.y, up.y))};
}

Quat lookRotation(Vec3 forward, Vec3 up) {
  if (glm::length(forward) < 1e-6f) return Quat(1, 0, 0, 0);
  const Vec3 z = glm::normalize(forward);
  Vec3 x = glm::cross(up, z);
  if (glm::length(x) < 1e-6f) x = glm::cross(std::abs(z.y) > 0.9f ? Vec3(0, 0, 1) : Vec3(0, 1, 0), z);
  x = glm::normalize(x);
  return glm::quat_cast(glm::mat3(x, glm::cross(z, x), z));
}

}  // namespace engine
