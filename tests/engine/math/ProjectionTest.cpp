/*
 * Takes points from the world to the viewport and back, under a perspective and an orthographic
 * projection alike.
 */
#include "engine/math/angles.h"
#include "engine/math/projection.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Projection, LeadsToThePictureAndBack) {
  const Rect viewport{100, 50, 400, 200};
  const Mat4 view = viewFrom({3, 2, 1}, fromAngles({10, 90, 0}));  // looks along +x
  const Vec3 ahead = Vec3(3, 2, 1) + fromAngles({10, 90, 0}) * Vec3(0, 0, 8);
  const Vec3 right = ahead - Vec3(0, 0, 1);
  for (const Mat4& projection : {perspective(60, 2, 0.3f, 100), orthographic(5, 2, -10, 100)}) {
    // A point 8 straight ahead lands in the middle, 100 + 400 / 2 and 50 + 200 / 2, and keeps its
    // distance as z.
    const Vec3 center = toViewport(ahead, view, projection, viewport);
    EXPECT_LT(distance(Vec3(300, 150, 8), center), 1e-2f);
    const Vec3 seen = toViewport(right, view, projection, viewport);
    EXPECT_GT(seen.x, 301);
    EXPECT_LT(distance(right, fromViewport(seen, view, projection, viewport)), 1e-3f);
    const Ray ray = rayThrough(seen, view, projection, viewport);
    // The cross product vanishes for a point on the ray's line; the dot product tells that it lies
    // ahead.
    EXPECT_LT(length(cross(right - ray.origin, ray.direction)), 1e-3f);
    EXPECT_GT(dot(right - ray.origin, ray.direction), 0);
  }
}

}  // namespace
}  // namespace engine
