/*
 * Builds props and buildings by appending plain shapes to a landscape's list. What varies is drawn
 * with `chance` from a seed and a fixed number, so the same seed gives the same pine or rock
 * again. A `Site` adds its `middle` to the places it is given, and its round shapes and windows go
 * through `block`.
 */
#include "scenery.h"

#include "engine/math/noise.h"

using engine::chance;
using engine::noise;

Color shade(Color color, float by) { return {color.r * by, color.g * by, color.b * by, 1}; }
float between(float low, float high, int x, int y) { return low + (high - low) * chance(x, y); }

float hills(Vec2 at) {
  return noise(at) * 2.5f + noise(at * 2.1f + Vec2(7, 3)) * 1.25f + noise(at * 4.3f + Vec2(1, 9)) * 0.6f;
}

void addPine(std::vector<Shape>& things, Vec3 at, float size, int seed, bool hasSnow) {
  const auto tier = [&](float height, float width, float high, Color color) {
    things.push_back({.at = at + Vec3(0, height * size, 0),
                      .size = Vec3(width, high, width) * size,
                      .angles = {0, chance(seed, static_cast<int>(height * 50)) * 90, 0},
                      .color = color,
                      .top = {0.25f, 0.25f},
                      .isRound = true});
  };
  tier(0.12f, 0.1f, 0.26f, hex(0x3A2E2A));
  // The tiers sit at 0.30, 0.55 and 0.80 of `size` and narrow from 0.66 to 0.49 and 0.32.
  for (int i = 0; i < 3; ++i) {
    const float height = 0.30f + 0.25f * static_cast<float>(i), width = 0.66f - 0.17f * static_cast<float>(i);
    tier(height, width, 0.34f, shade(hex(0x2E4A48), between(0.9f, 1.1f, seed, i)));
    if (hasSnow) tier(height + 0.08f, width * 0.74f, 0.22f, hex(0xDCE8F2));
  }
}

void addRock(std::vector<Shape>& things, Vec3 at, float size, int seed, Color color) {
  for (int i = 0; i < 3; ++i) {
    const float high = between(0.5f, 1.1f, seed, i + 9);
    // A taller piece is lifted more: with `high` and `size` at 1 its centre is 0.24 above `at`.
    things.push_back(
        {.at = at + Vec3(chance(seed, i + 20) - 0.5f, high * 0.4f, chance(seed, i + 30) - 0.5f) * size * 0.6f,
         .size = Vec3(between(0.55f, 0.85f, seed, i), high, between(0.5f, 0.8f, seed, i + 4)) * size,
         .angles = {between(-7, 7, seed, i + 5), chance(seed, i) * 360, between(-7, 7, seed, i + 6)},
         .color = shade(color, between(0.85f, 1.15f, seed, i + 7)),
         .top = {0.55f, 0.6f},
         .bevel = 0.3f});
  }
}

// The reference points into `place.things`, so use it before anything else is appended, which may
// move the shapes.
Shape& Site::block(Vec3 at, Vec3 size, Color color, Vec3 angles) {
  place.things.push_back({.at = middle + at, .size = size, .angles = angles, .color = color, .bevel = 0.12f});
  return place.things.back();
}

Shape& Site::round(Vec3 at, Vec3 size, Color color, float top) {
  Shape& made = block(at, size, color);
  made.top = {top, top};
  made.isRound = true;
  return made;
}

void Site::windows(Vec3 at, int count, Vec2 size, Color color) {
  for (int i = 0; i < count; ++i) {
    // Centres the row on `at`: three windows get -1, 0 and 1. At a width of 0.6 they stand 1
    // apart, leaving gaps of 0.4.
    const float beside = static_cast<float>(i) - static_cast<float>(count - 1) / 2;
    block(at + Vec3(beside * size.x / 0.6f, 0, 0), {size.x, size.y, 0.05f}, color).glows = true;
  }
}

void Site::fire(Vec3 at, float strength, Vec3 color) {
  place.fires.push_back({middle + at, strength, color});
}
