/*
 * Turns floats into integers without leaving the 32-bit range, scales stats by percentages and
 * makes percentage draws from the game's random generator.
 */
#include "battle/combat/figures.h"

#include "engine/math/Random.h"

#include <cmath>
#include <limits>

int32_t truncated(float value) {
  using Limits = std::numeric_limits<int32_t>;
  // This is 2 to the 31st, which a float holds exactly, unlike the largest int32_t. Casting a
  // value outside the range would be undefined.
  constexpr float beyond = 2147483648.0f;
  if (std::isnan(value)) return 0;
  if (value >= beyond) return Limits::max();
  return value <= -beyond ? Limits::min() : static_cast<int32_t>(value);
}

float boosted(int32_t stat, int32_t percent) {
  return static_cast<float>(stat) * (static_cast<float>(percent) / 100.0f + 1.0f);
}

bool passes(int32_t rate) { return truncated(engine::Random::game().value() * 100) <= rate; }
