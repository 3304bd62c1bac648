/*
 * Each unscripted draw moves a 64-bit state by one fixed step and mixes it into 32 bits, which the
 * range functions map onto their interval. game() and presentation() keep separate states.
 */
#include "engine/math/Random.h"

#include "engine/core/rehearsal.h"

#include <random>

namespace engine {

Random& Random::game() {
  static Random random;
  return random;
}

Random& Random::presentation() {
  static Random random;
  return random;
}

Random::Random() : Random(isRehearsal ? 1 : static_cast<int32_t>(std::random_device()())) {}

void Random::seed(int32_t seed) { state_ = static_cast<uint32_t>(seed); }

// SplitMix64: neighbouring seeds give unrelated sequences from the first draw on.
uint32_t Random::next() {
  if (script) return static_cast<uint32_t>(script() * 4294967296.0);
  uint64_t z = state_ += 0x9E3779B97F4A7C15;
  z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9;
  z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
  return static_cast<uint32_t>((z ^ (z >> 31)) >> 32);
}

int32_t Random::range(int32_t min, int32_t max) {
  // Drawn before the check, so that an empty range uses up a step as well.
  const uint64_t draw = next();
  if (max <= min) return min;
  // Unsigned, because max - min may overflow an int32_t.
  const uint64_t span = static_cast<uint32_t>(max) - static_cast<uint32_t>(min);
  return static_cast<int32_t>(static_cast<uint32_t>(min) + static_cast<uint32_t>(draw * span >> 32));
}

float Random::range(float min, float max) {
  // 24 bits fit a float exactly, and the divisor is the largest such number, so part can reach 1.
  const float part = static_cast<float>(next() >> 8) / 16777215.0f;
  return min * (1 - part) + max * part;  // exact at both ends
}

}  // namespace engine
