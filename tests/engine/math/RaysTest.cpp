/*
 * Checks what rays hit: first single shapes with known distances, then a large mesh, where the
 * tree has to agree with a plain search through its triangles.
 */
#include "engine/math/Random.h"
#include "engine/math/TriangleTree.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Rays, MeetTheNearestSurface) {
  const Ray ray{{0, 0, -10}, {0, 0, 1}};
  const std::vector<Vec3> points = {{-1, -1, 5}, {1, -1, 5}, {0, 1, 5}, {-1, -1, 2}, {1, -1, 2}, {0, 1, 2}};
  // Index 99 is beyond the six points, so that triangle has to be passed over. The other two are
  // wound in opposite ways; the one at z = 2 is nearer, 12 from the ray's start at -10.
  const std::vector<uint32_t> triangles = {0, 1, 99, 0, 1, 2, 3, 5, 4};  // the first is broken
  struct Case {
    const char* what;
    std::optional<float> hit, expected;
  } cases[] = {
      {"box ahead", hitBox(ray, {0, 0, 0}, {2, 2, 2}), 9.0f},
      {"box beside", hitBox(ray, {3, 0, 0}, {2, 2, 2}), std::nullopt},
      {"box behind", hitBox(ray, {0, 0, -20}, {2, 2, 2}), std::nullopt},
      {"inside a box", hitBox(ray, {0, 0, -10}, {2, 2, 2}), 0.0f},
      {"flat box", hitBox(ray, {0, 0, 0}, {2, 2, 0}), 10.0f},
      {"nearest triangle, seen from either side", TriangleTree(points, triangles).hit(ray), 12.0f},
      {"plane", hitPlane(ray, {5, 5, 0}, {0, 0, 1}), 10.0f},
      {"plane behind", hitPlane(ray, {0, 0, -11}, {0, 0, 1}), std::nullopt},
  };
  // A box is given by its center and size, so the one ahead begins at z = -1, 9 away. A ray that
  // starts inside has hit at 0.
  for (const Case& c : cases) EXPECT_EQ(c.hit, c.expected) << c.what;
}

// A rough field of 20,000 triangles: whatever the ray, the tree finds what trying each of them finds.
TEST(Rays, FindTheirWayThroughLargeMeshes) {
  constexpr uint32_t side = 101;
  Random random(7);
  std::vector<Vec3> points;
  std::vector<uint32_t> triangles;
  for (uint32_t i = 0; i < side * side; ++i)
    points.emplace_back(i % side, random.range(0.0f, 2.0f), i / side);
  // Each point but those of the last row and column begins a square of two triangles: 100 * 100 *
  // 2.
  for (uint32_t i = 0; i < side * (side - 1); ++i)
    if (i % side != side - 1)
      for (const uint32_t corner : {0u, side, side + 1, 0u, side + 1, 1u}) triangles.push_back(i + corner);
  const TriangleTree tree(points, triangles);
  int hits = 0;
  for (int round = 0; round < 50; ++round) {
    const Vec3 from(random.range(-5.0f, 105.0f), random.range(0.0f, 9.0f), random.range(-5.0f, 105.0f));
    const Ray ray{from, normalize(Vec3(random.range(0.0f, 100.0f), 1, random.range(0.0f, 100.0f)) - from)};
    std::optional<float> nearest;
    for (size_t i = 0; i < triangles.size(); i += 3)
      if (const auto hit =
              hitTriangle(ray, points[triangles[i]], points[triangles[i + 1]], points[triangles[i + 2]]);
          hit && (!nearest || *hit < *nearest))
        nearest = hit;
    // Compared without tolerance: the tree must return the very number that hitTriangle() gives.
    EXPECT_EQ(nearest, tree.hit(ray)) << round;
    hits += nearest.has_value();
  }
  // Rays that all miss would agree as well, so more than half must hit.
  EXPECT_GT(hits, 25);
}

}  // namespace
}  // namespace engine
