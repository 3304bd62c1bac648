/*
 * Pins down the random numbers: the same seed repeats its sequence, and the draws fill their
 * range.
 */
#include "engine/math/Random.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Random, OneSeedGivesOneSequence) {
  Random a(-5), b(-5), other(-4);
  bool differs = false;
  for (int i = 0; i < 50; ++i) {
    const int drawn = a.range(0, 1 << 20);
    EXPECT_EQ(drawn, b.range(0, 1 << 20));
    differs |= drawn != other.range(0, 1 << 20);
  }
  EXPECT_TRUE(differs);
  // Saved battles replay from their seed, so the sequence may never change.
  Random fixed(12345);
  EXPECT_EQ((std::array{fixed.range(0, 1000), fixed.range(0, 1000), fixed.range(0, 1000)}),
            (std::array{133, 204, 119}));
}

TEST(Random, KeepsItsRangesAndReachesTheirEnds) {
  Random random(1);
  int seen[3] = {};
  // The upper end is left out for whole numbers: -1, 0 and 1 come up, about 1000 times each. An
  // index of 3 would leave the array.
  for (int i = 0; i < 3000; ++i) ++seen[random.range(-1, 2) + 1];
  for (int count : seen) EXPECT_NEAR(1000, count, 150);
  EXPECT_EQ(4, random.range(4, 4));

  bool low = false, high = false;
  for (int i = 0; i < 100; ++i) {
    // This range is wider than an int can count, so its width must not be computed as one.
    const int drawn = random.range(INT32_MIN, INT32_MAX);
    low |= drawn < -1000000000;
    high |= drawn > 1000000000;
    const float part = random.range(-1.0f, 1.0f);
    EXPECT_TRUE(part >= -1 && part <= 1);
  }
  EXPECT_TRUE(low && high);
}

}  // namespace
}  // namespace engine
