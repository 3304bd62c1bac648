#include "engine/math/angles.h"
#include "engine/math/motion.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

void expectNear(Vec3 expected, Vec3 actual, float tolerance = 1e-4f) {
  EXPECT_LT(distance(expected, actual), tolerance)
      << actual.x << ' ' << actual.y << ' ' << actual.z << " for " << expected.x << ' ' << expected.y << ' '
      << expected.z;
}

TEST(Angles, TurnZThenXThenYInLeftHandedSpace) {
  expectNear({1, 0, 0}, fromAngles({0, 90, 0}) * Vec3(0, 0, 1));   // a turn to the right
  expectNear({0, -1, 0}, fromAngles({90, 0, 0}) * Vec3(0, 0, 1));  // nose down
  expectNear({0, 1, 0}, fromAngles({0, 0, 90}) * Vec3(1, 0, 0));
  // z brings the x axis to y, x brings that to z, y brings that to x.
  expectNear({1, 0, 0}, fromAngles({90, 90, 90}) * Vec3(1, 0, 0));
}

TEST(Angles, ComeBackFromARotation) {
  for (const Vec3& degrees : {Vec3(0, 0, 0), Vec3(10, 200, 350), Vec3(300, 45, 90), Vec3(89.5f, 30, 0),
                              Vec3(270, 123, 0), Vec3(90, 359, 0)})
    expectNear(degrees, toAngles(fromAngles(degrees)), 0.01f);
}

TEST(Angles, LookRotationFacesItsTarget) {
  for (const Vec3& way : {Vec3(1, 2, 3), Vec3(0, 5, 0), Vec3(0, 0, -2)})
    expectNear(normalize(way), lookRotation(way) * Vec3(0, 0, 1));
  expectNear({0, 1, 0}, lookRotation({4, 0, -3}) * Vec3(0, 1, 0));
}

TEST(Angles, TakeTheShorterWay) {
  EXPECT_FLOAT_EQ(20, angleBetween(350, 10));
  EXPECT_FLOAT_EQ(-20, angleBetween(10, 350));
  EXPECT_FLOAT_EQ(180, angleBetween(0, -180));
}

TEST(Angles, ADirectionTurnsEvenlyAndTheShorterWay) {
  expectNear(Vec3(1, 0, 1) * std::sqrt(2.0f), slerp({1, 0, 0}, {0, 0, 3}, 0.5f));
  EXPECT_NEAR(length(slerp({0, 2, 0}, {0, -2, 0}, 0.5f)), 2, 1e-4f);  // no way is the shorter one
  expectNear({0.5f, 0, 0}, slerp({0, 0, 0}, {1, 0, 0}, 0.5f));
  const Quat from = fromAngles({0, 10, 0}),
             to = -fromAngles({0, 50, 0});  // the same turn as without the sign
  expectNear(fromAngles({0, 30, 0}) * Vec3(0, 0, 1), nlerp(from, to, 0.5f) * Vec3(0, 0, 1));
}

}  // namespace
}  // namespace engine
