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
  const float degrees = radians / degree, turned = degrees < 0 ? degrees + 360 : degrees;
  return turned < 360 ? turned : 0;  // a hair below zero rounds up to the full circle
}

}  // namespace

Quat fromAngles(Vec3 degrees) {
  return turn(degrees.y, {0, 1, 0}) * turn(degrees.x, {1, 0, 0}) * turn(degrees.z, {0, 0, 1});
}

Vec3 toAngles(Quat rotation) {
  const Vec3 right = rotation * Vec3(1, 0, 0), up = rotation * Vec3(0, 1, 0),
             forward = rotation * Vec3(0, 0, 1);
  const float level = std::hypot(right.y, up.y);  // the cosine of x; exact near 90 degrees, where asin is not
  const float x = std::atan2(-forward.y, level);
  // Straight up or down, the turns about y and z are one: all of it goes to y.
  if (level < 1e-4f) return {positive(x), positive(std::atan2(-right.z, right.x)), 0};
  return {positive(x), positive(std::atan2(forward.x, forward.z)), positive(std::atan2(right.y, up.y))};
}

Quat lookRotation(Vec3 forward, Vec3 up) {
  if (length(forward) < 1e-6f) return Quat(1, 0, 0, 0);
  const Vec3 z = normalize(forward);
  Vec3 x = cross(up, z);
  if (length(x) < 1e-6f) x = cross(std::abs(z.y) > 0.9f ? Vec3(0, 0, 1) : Vec3(0, 1, 0), z);
  x = normalize(x);
  return glm::quat_cast(glm::mat3(x, cross(z, x), z));
}

Quat nlerp(Quat from, Quat to, float t) {
  return normalize(from * (1 - t) + (dot(from, to) < 0 ? -to : to) * t);
}

Vec3 slerp(Vec3 from, Vec3 to, float t) {
  const float start = length(from), end = length(to);
  if (start < 1e-6f || end < 1e-6f) return glm::mix(from, to, t);
  const Vec3 a = from / start, b = to / end;
  const float angle = std::acos(glm::clamp(dot(a, b), -1.0f, 1.0f));
  Vec3 axis = cross(a, b);
  // Opposite directions have no way between them: any will do.
  if (length(axis) < 1e-6f) axis = cross(a, std::abs(a.y) < 0.9f ? Vec3(0, 1, 0) : Vec3(1, 0, 0));
  return glm::angleAxis(angle * t, normalize(axis)) * a * glm::mix(start, end, t);
}

float angleBetween(float from, float to) {
  const float way = std::fmod(to - from, 360.0f);
  if (way > 180) return way - 360;
  return way <= -180 ? way + 360 : way;
}

}  // namespace engine
