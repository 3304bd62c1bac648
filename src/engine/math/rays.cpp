/*
 * Tests one ray against a box, a triangle or a plane and gives the distance in lengths of the
 * ray's direction. What lies behind the origin is no hit. Directions that are almost parallel to a
 * surface are sorted out before each division, as the quotient would be useless.
 */
#include "engine/math/rays.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace engine {

Ray Ray::transformed(const Mat4& matrix) const {
  // With w = 0 the direction is turned and scaled but not shifted. It is not normalized again, so
  // the same distance still names the same point.
  return {Vec3(matrix * Vec4(origin, 1)), Vec3(matrix * Vec4(direction, 0))};
}

std::optional<float> hitBox(const Ray& ray, Vec3 center, Vec3 size) {
  // The ray is inside the box where its stretches between all three pairs of sides overlap. Along
  // z from 0, a box at 5 of size 2 gives enter 4 and leave 6.
  float enter = 0, leave = std::numeric_limits<float>::infinity();
  for (int axis = 0; axis < 3; ++axis) {
    const float half = std::abs(size[axis]) / 2;
    const float low = center[axis] - half - ray.origin[axis], high = center[axis] + half - ray.origin[axis];
    if (std::abs(ray.direction[axis]) < 1e-12f) {
      if (low > 0 || high < 0) return std::nullopt;
      continue;
    }
    const float one = low / ray.direction[axis], two = high / ray.direction[axis];
    enter = std::max(enter, std::min(one, two));
    leave = std::min(leave, std::max(one, two));
  }
  return enter <= leave ? std::optional(enter) : std::nullopt;
}

std::optional<float> hitTriangle(const Ray& ray, Vec3 a, Vec3 b, Vec3 c) {
  const Vec3 side = b - a, other = c - a;
  const Vec3 across = glm::cross(ray.direction, other);
  const float volume = glm::dot(side, across);
  // Near zero when the ray runs along the triangle's plane or the triangle has no area. The sign
  // tells the side, and either is taken.
  if (std::abs(volume) < 1e-12f) return std::nullopt;
  const Vec3 from = ray.origin - a;
  const float u = glm::dot(from, across) / volume;
  const Vec3 along = glm::cross(from, side);
  const float v = glm::dot(ray.direction, along) / volume;
  // u and v are the shares of the two sides that lead from a to the hit.
  if (u < 0 || v < 0 || u + v > 1) return std::nullopt;
  const float distance = glm::dot(other, along) / volume;
  return distance >= 0 ? std::optional(distance) : std::nullopt;
}

std::optional<float> hitPlane(const Ray& ray, Vec3 point, Vec3 normal) {
  const float slope = glm::dot(ray.direction, normal);
  if (std::abs(slope) < 1e-12f) return std::nullopt;
  const float distance = glm::dot(point - ray.origin, normal) / slope;
  return distance >= 0 ? std::optional(distance) : std::nullopt;
}

}  // namespace engine
