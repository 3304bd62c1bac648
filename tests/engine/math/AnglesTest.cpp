#include "engine/math/angles.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Angles, TurnZThenXThenYAndBack) {
  const Vec3 cases[] = {{0, 0, 0},      {30, 0, 0},    {0, 200, 0}, {0, 0, 300},
                        {20, 130, 250}, {340, 10, 90}, {90, 45, 0}};
  for (Vec3 angles : cases) {
    SCOPED_TRACE(testing::Message() << angles.x << ' ' << angles.y << ' ' << angles.z);
    EXPECT_LT(length(toAngles(fromAngles(angles)) - angles), 0.05f);
  }
  EXPECT_LT(length(fromAngles({0, 90, 0}) * Vec3(0, 0, 1) - Vec3(1, 0, 0)), 1e-5f);
  EXPECT_LT(length(fromAngles({90, 0, 0}) * Vec3(0, 0, 1) - Vec3(0, -1, 0)), 1e-5f);
}

TEST(Angles, LookRotationFacesItsTarget) {
  for (Vec3 to : {Vec3(1, 2, 3), Vec3(0, 1, 0), Vec3(-1, 0, 0)})
    EXPECT_LT(length(lookRotation(to) * Vec3(0, 0, 1) - normalize(to)), 1e-5f);
}

}  // namespace
}  // namespace engine
