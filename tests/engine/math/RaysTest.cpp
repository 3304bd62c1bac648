#include "engine/math/rays.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Rays, MeetTheNearestSurface) {
  const Ray ray{{0, 0, -10}, {0, 0, 1}};
  const std::vector<Vec3> points = {{-1, -1, 5}, {1, -1, 5}, {0, 1, 5}, {-1, -1, 2}, {1, -1, 2}, {0, 1, 2}};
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
      {"nearest triangle, seen from either side", hitMesh(ray, points, triangles), 12.0f},
      {"plane", hitPlane(ray, {5, 5, 0}, {0, 0, 1}), 10.0f},
      {"plane behind", hitPlane(ray, {0, 0, -11}, {0, 0, 1}), std::nullopt},
  };
  for (const Case& c : cases) EXPECT_EQ(c.hit, c.expected) << c.what;
}

}  // namespace
}  // namespace engine
