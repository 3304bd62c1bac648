/*
 * Builds a convex body from rings of corners stacked along y and finds where a ray enters it. The
 * constructor makes the full triangles first and takes the bounds, a surrounding ball and the
 * planes from them, so hit works on the bevelled form whichever detail is drawn. Triangles and
 * bounds are in the shape's own space, while ball and planes are in the model.
 */
#include "Solid.h"

#include "engine/math/angles.h"

#include <algorithm>
#include <cmath>

namespace {

int sideOf(Vec3 normal) {
  int axis = 0;
  for (int i = 1; i < 3; ++i)
    if (std::abs(normal[i]) > std::abs(normal[axis])) axis = i;
  // Even numbers face down the axis, odd ones up it: (0, -3, 1) gives axis 1 and side 2. When two
  // axes are equal the lower one wins.
  return axis * 2 + (normal[axis] > 0);
}

}  // namespace

Solid::Solid(Shape shape) : shape_(std::move(shape)), turn_(engine::fromAngles(shape_.angles)) {
  const auto all = triangles(Detail::full);
  low_ = high_ = all[0].corners[0];
  for (const Triangle& triangle : all)
    for (const Vec3& corner : triangle.corners) {
      low_ = glm::min(low_, corner);
      high_ = glm::max(high_, corner);
    }
  middle_ = toModel((low_ + high_) * 0.5f);
  // Half the diagonal of the bounds reaches every corner, and turning the shape does not change
  // it.
  radius_ = length(high_ - low_) / 2;
  for (const auto& [corners, side] : all) {
    // Relies on triangles() winding its corners so that the normal points outwards; hit tells
    // entering from leaving by that.
    const Vec3 normal = turn_ * normalize(cross(corners[1] - corners[0], corners[2] - corners[0]));
    planes_.push_back({normal, dot(normal, toModel(corners[0]))});
  }
}

// Turned first, then moved, so the angles turn the shape about its own origin.
Vec3 Solid::toModel(Vec3 own) const { return shape_.at + turn_ * own; }

// At a height from -0.5 to 0.5. Four corners make a plain box, eight one with its upright edges cut off.
Solid::Ring Solid::ring(float height, float inset, int corners) const {
  const float up = height + 0.5f;
  // The taper runs evenly from the lower end to the upper. With a size of 1 and a top of 0.5 the
  // half width is 0.5 below, 0.375 in the middle and 0.25 above, less the inset.
  const Vec2 half = Vec2(shape_.size.x, shape_.size.z) * 0.5f * mix(Vec2(1), shape_.top, up) - inset;
  const Vec2 moved = shape_.lean * up;
  const float y = height * shape_.size.y;
  Ring ring;
  if (shape_.isRound) {
    for (int i = 0; i < corners; ++i) {
      const float angle = 2 * glm::pi<float>() * (static_cast<float>(i) + 0.5f) / static_cast<float>(corners);
      ring.emplace_back(std::cos(angle) * half.x, y, std::sin(angle) * half.y);
    }
    return ring;
  }
  const float smallest = std::min({shape_.size.x, shape_.size.y, shape_.size.z});
  // Held below the smaller half width, or the cuts of two corners would cross on a narrow end.
  const float cut =
      corners == 4 ? 0 : std::clamp(shape_.bevel * smallest, 0.0f, std::min(half.x, half.y) * 0.9f);
  constexpr Vec2 quarters[] = {{1, 1}, {1, -1}, {-1, -1}, {-1, 1}};
  for (int i = 0; i < 4; ++i) {
    const Vec2 corner = quarters[i] * half;
    const Vec2 alongX = corner - Vec2(quarters[i].x * cut, 0), alongZ = corner - Vec2(0, quarters[i].y * cut);
    // Every other corner swaps its two points, so that the ring runs round without crossing
    // itself. The triangles join neighbours in this order.
    const bool xFirst = i % 2 == 0;
    for (const Vec2& point : {xFirst ? alongX : alongZ, xFirst ? alongZ : alongX})
      if (corners == 8 || point == (xFirst ? alongX : alongZ))
        ring.emplace_back(point.x + moved.x, y, point.y + moved.y);
  }
  return ring;
}

std::vector<Solid::Ring> Solid::rings(Detail detail) const {
  const Vec3 size = shape_.size;
  if (shape_.isRound) {
    const int corners = detail == Detail::full ? shape_.corners : 5;
    return {ring(-0.5f, 0, corners), ring(0.5f, 0, corners)};
  }
  if (detail == Detail::battle) {
    // What makes the outline keeps its corners.
    const bool isLarge = size.x * size.y + size.y * size.z + size.x * size.z > 0.064f;
    return {ring(-0.5f, 0, isLarge ? 8 : 4), ring(0.5f, 0, isLarge ? 8 : 4)};
  }
  const float bevel = shape_.bevel * std::min({size.x, size.y, size.z});
  // ring() takes heights in parts of the whole. A box of 1 by 0.5 by 1 with a bevel of 0.2 has a
  // bevel of 0.1 and an edge of 0.2, so its rings lie at -0.5, -0.3, 0.3 and 0.5.
  const float edge = bevel / size.y;
  return {ring(-0.5f, bevel * 0.8f, 8), ring(-0.5f + edge, 0, 8), ring(0.5f - edge, 0, 8),
          ring(0.5f, bevel * 0.8f, 8)};
}

std::vector<Solid::Triangle> Solid::triangles(Detail detail) const {
  const auto levels = rings(detail);
  Vec3 middle{0, 0, 0};
  for (const Vec3& corner : levels.front()) middle += corner;
  for (const Vec3& corner : levels.back()) middle += corner;
  // A point inside the body, from which add tells outwards from inwards. This holds only for
  // convex shapes.
  middle /= static_cast<float>(2 * levels.front().size());

  std::vector<Triangle> made;
  const auto add = [&](Vec3 a, Vec3 b, Vec3 c) {
    const Vec3 normal = cross(b - a, c - a);
    // Corners that coincide make a triangle without area, which has no normal and could give no
    // plane.
    if (length(normal) < 1e-9f) return;
    if (dot(normal, a + b + c - 3.0f * middle) < 0) std::swap(b, c);
    made.push_back({{a, b, c}, sideOf(cross(b - a, c - a))});
  };
  const size_t corners = levels.front().size();
  for (size_t level = 0; level + 1 < levels.size(); ++level)
    for (size_t i = 0; i < corners; ++i) {
      const size_t next = (i + 1) % corners;
      add(levels[level][i], levels[level + 1][i], levels[level + 1][next]);
      // Joins corners by their index, so all rings of a shape must have the same number of them.
      add(levels[level][i], levels[level + 1][next], levels[level][next]);
    }
  for (const Ring* end : {&levels.front(), &levels.back()})
    for (size_t i = 1; i + 1 < corners; ++i) add((*end)[0], (*end)[i], (*end)[i + 1]);
  return made;
}

std::optional<Hit> Solid::hit(const Ray& ray) const {
  const Vec3 way = middle_ - ray.from;
  // The squared distance of the ray's line from the middle. It is right only if along has length
  // 1.
  const float beside = dot(way, way) - dot(way, ray.along) * dot(way, ray.along);
  if (beside > radius_ * radius_) return {};
  Hit entry{0, {}};
  float exit = 1e9f;
  for (const Plane& plane : planes_) {
    // Planes that the ray faces can only move the entry farther, those it leaves by can only bring
    // the exit nearer, and once they cross it has missed. From z = -2 along +z a cube of size 1 is
    // entered at 1.5 and left at 2.5.
    const float facing = dot(plane.normal, ray.along), above = plane.distance - dot(plane.normal, ray.from);
    if (std::abs(facing) < 1e-7f) {
      // A ray along a plane never crosses it, so it misses if it runs outside.
      if (above < 0) return {};
      continue;
    }
    const float distance = above / facing;
    if (facing > 0)
      exit = std::min(exit, distance);
    else if (distance > entry.distance)
      entry = {distance, plane.normal};
    if (entry.distance > exit) return {};
  }
  // An entry still at 0 means that the ray starts inside or the body lies behind it; neither
  // counts as a hit.
  return entry.distance > 0 ? std::optional(entry) : std::nullopt;
}
