/*
 * Hashes whole grid points to fixed numbers and blends the four around a place, without a table or
 * any state.
 */
#include "engine/math/noise.h"

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace engine {

float chance(int x, int y) {
  // Unsigned, so that negative coordinates and overflow wrap in a defined way.
  uint32_t h = static_cast<uint32_t>(x) * 374761393u + static_cast<uint32_t>(y) * 668265263u;
  h = (h ^ h >> 13) * 1274126177u;
  return static_cast<float>((h ^ h >> 16) & 0xffffff) / 16777216.0f;
}

float smoothStep(float from, float to, float x) {
  x = std::clamp((x - from) / (to - from), 0.0f, 1.0f);
  return x * x * (3 - 2 * x);
}

float noise(Vec2 at) {
  // floor and not a plain cast: -0.5 belongs to cell -1, with a fraction of 0.5.
  const Vec2 cell(std::floor(at.x), std::floor(at.y));
  const int i = static_cast<int>(cell.x), j = static_cast<int>(cell.y);
  const float x = smoothStep(0, 1, at.x - cell.x), y = smoothStep(0, 1, at.y - cell.y);
  return std::lerp(std::lerp(chance(i, j), chance(i + 1, j), x),
                   std::lerp(chance(i, j + 1), chance(i + 1, j + 1), x), y);
}

}  // namespace engine
