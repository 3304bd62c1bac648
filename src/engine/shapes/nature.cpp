/*
 * Builds rocks and pines by adding a few tapering pieces to the caller's shape. Their
 * irregularities come from chance() with the caller's seed and fixed indices, so changing an index
 * reshapes what existing seeds give.
 */
#include "engine/shapes/nature.h"

#include "engine/math/noise.h"

namespace engine {

// 0.5 keeps the color; with `much` at 0.2, 0 gives 0.8 of it and 1 gives 1.2.
Vec3 vary(Vec3 color, float by, float much) { return color * (1 + much * (by - 0.5f) * 2); }

void addRock(Shape& to, Vec3 at, float size, int seed, uint32_t color) {
  for (int i = 0; i < 3; ++i) {
    // b sets height, width, tilt and shade together, so a taller piece is also wider and lighter.
    const float b = chance(seed, i + 9), high = size * (0.5f + 0.6f * b);
    const Vec3 aside((chance(seed, i + 20) - 0.5f) * size * 0.6f, high * 0.42f,
                     (chance(seed, i + 30) - 0.5f) * size * 0.6f);
    add(to, {.at = at + aside,
             .angles = {b * 14 - 7, chance(seed, i) * 360, chance(seed, i + 5) * 14 - 7},
             .size = {size * (0.6f + 0.3f * b), high, size * (0.55f + 0.3f * chance(seed, i + 4))},
             .top = {0.55f, 0.6f},
             .color = vary(linear(color), b),
             .bevel = 0.28f,
             .sides = 5,
             .standsOpen = true});
  }
}

void addPine(Shape& to, Vec3 at, float size, int seed, bool hasSnow) {
  const auto cone = [&](float y, float wide, float high, float end, Vec3 color, int sides, float turn) {
    add(to, {.at = at + Vec3(0, y, 0) * size,
             .angles = {0, turn, 0},
             .size = Vec3(wide, high, wide) * size,
             .top = {end, end},
             .color = color,
             .bevel = 0,
             .sides = sides,
             .standsOpen = true,
             .hasNoLid = true});
  };
  cone(0.12f, 0.1f, 0.26f, 1, linear(0x3A2E2A), 4, 0);
  for (int i = 0; i < 3; ++i) {
    const auto level = static_cast<float>(i);
    // The levels lie 0.26 apart but are 0.32 high, so neighbors overlap; the widths shrink from
    // 0.68 over 0.5 to 0.32.
    const float y = 0.28f + level * 0.26f, wide = (0.34f - 0.09f * level) * 2, turn = chance(seed, i) * 90;
    cone(y, wide, 0.32f, 0.3f, vary(linear(0x2E4A48), chance(seed, i)), 6, turn);
    if (hasSnow) cone(y + 0.085f, wide * 0.78f, 0.22f, 0, linear(0xDCE8F2), 6, turn);
  }
}

}  // namespace engine
