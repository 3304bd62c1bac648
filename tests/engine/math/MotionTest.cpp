/*
 * Checks that smoothing depends on the time that passes and not on the number of steps, and that
 * angles go the short way round.
 */
#include "engine/math/motion.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(SmoothDamp, GoesTheSameWayAtAnyFrameRate) {
  float slowSpeed = 3, fastSpeed = 3, slow = 0, fast = 0;
  // Four steps of 0.25 and a hundred of 0.01 both make one second.
  for (int i = 0; i < 4; ++i) slow = smoothDamp(slow, 10, slowSpeed, 0.5f, 0.25f);
  for (int i = 0; i < 100; ++i) fast = smoothDamp(fast, 10, fastSpeed, 0.5f, 0.01f);
  EXPECT_NEAR(slow, fast, 1e-4f);
  EXPECT_NEAR(slowSpeed, fastSpeed, 1e-3f);
  // x(t) = 10 - (10 + (40 - 3) t) e^-4t at one second
  EXPECT_NEAR(10 - 47 * std::exp(-4.0f), slow, 1e-4f);
}

TEST(SmoothDamp, TurnsOverTheFullCircle) {
  float speed = 0, angle = 350;
  for (int i = 0; i < 300; ++i) angle = smoothDampAngle(angle, 10, speed, 0.3f, 0.02f);
  // The angle goes up past 360 and is not wrapped back to 10.
  EXPECT_NEAR(370, angle, 1e-2f);
}

}  // namespace
}  // namespace engine
