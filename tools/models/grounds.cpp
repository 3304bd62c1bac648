/*
 * Builds two scenes along one winding road, a river crossing with burning trucks and the foot of a
 * watchtower. The valley's shape and colours are functions of a place on the ground, and helpers
 * append pines, rocks, smoke and buildings as shapes to the scene's Landscape. Each scene sets its
 * height function and eye before it scatters plants and rocks, because these are stood on the
 * ground and kept away from the eye. Sizes and turns of wild things come from chance(), fed with
 * the index or seed of the thing.
 */
#include "grounds.h"

#include "colors.h"
#include "engine/math/noise.h"

#include <cmath>

using engine::chance;
using engine::noise;
using engine::smoothStep;

namespace {

Color shade(Color color, float by) { return {color.r * by, color.g * by, color.b * by, 1}; }
float between(float low, float high, int x, int y) { return low + (high - low) * chance(x, y); }

// The road winds through its valley, away from the player.
float roadAt(float z) { return std::sin(1 - z * 0.37f) * 1.4f - std::sin(z * 0.16f) * 4.2f; }

float valley(Vec2 at) {
  const Vec2 p(at.x * 0.2f + 3, 8 - at.y * 0.2f);
  // Three layers of noise, each about twice as fine and half as high as the one before; the
  // offsets keep them from repeating each other's pattern.
  const float rough =
      noise(p) * 2.5f + noise(p * 2.1f + Vec2(7, 3)) * 1.25f + noise(p * 4.3f + Vec2(1, 9)) * 0.6f;
  const float away = std::abs(at.x - roadAt(at.y));
  // Flat up to 1.2 from the road's middle, in full height from 7 on, and the road itself lies 0.12
  // deeper.
  return rough * smoothStep(1.2f, 7, away) - (away < 1.1f ? 0.12f : 0);
}

Color stoneAndSnow(Vec3 at) { return mix(hex(0x5C5A66), hex(0xB9C2CF), smoothStep(1.6f, 3.4f, at.y)); }
Color soilOfValley(Vec3 at) {
  return std::abs(at.x - roadAt(at.z)) < 1.15f ? hex(0xB8A28C) : stoneAndSnow(at);
}

void addPine(std::vector<Shape>& things, Vec3 at, float size, int seed, bool hasSnow) {
  // The height also picks the turn, so that tiers of one tree differ: 0.55 asks chance() for 27.
  const auto tier = [&](float height, float width, float high, Color color) {
    things.push_back({.at = at + Vec3(0, height * size, 0),
                      .size = Vec3(width, high, width) * size,
                      .angles = {0, chance(seed, static_cast<int>(height * 50)) * 90, 0},
                      .color = color,
                      .top = {0.25f, 0.25f},
                      .isRound = true});
  };
  tier(0.12f, 0.1f, 0.26f, hex(0x3A2E2A));
  for (int i = 0; i < 3; ++i) {
    // Middles at 0.30, 0.55 and 0.80, widths 0.66, 0.49 and 0.32.
    const float height = 0.30f + 0.25f * static_cast<float>(i), width = 0.66f - 0.17f * static_cast<float>(i);
    tier(height, width, 0.34f, shade(hex(0x2E4A48), between(0.9f, 1.1f, seed, i)));
    if (hasSnow) tier(height + 0.08f, width * 0.74f, 0.22f, hex(0xDCE8F2));
  }
}

void addRock(std::vector<Shape>& things, Vec3 at, float size, int seed) {
  for (int i = 0; i < 3; ++i) {
    const float high = between(0.5f, 1.1f, seed, i + 9);
    // The middle is 0.4 * 0.6 = 0.24 of the block's height above `at`, so about a quarter of it
    // stays in the ground.
    things.push_back(
        {.at = at + Vec3(chance(seed, i + 20) - 0.5f, high * 0.4f, chance(seed, i + 30) - 0.5f) * size * 0.6f,
         .size = Vec3(between(0.55f, 0.85f, seed, i), high, between(0.5f, 0.8f, seed, i + 4)) * size,
         .angles = {between(-7, 7, seed, i + 5), chance(seed, i) * 360, between(-7, 7, seed, i + 6)},
         .color = shade(hex(0x6B6A74), between(0.85f, 1.15f, seed, i + 7)),
         .top = {0.55f, 0.6f},
         .bevel = 0.3f});
  }
}

// What grows and lies beside the road, but not right before the player.
void addWild(Landscape& place) {
  for (int i = 0; i < 90; ++i) {
    const float z = between(-7, 30, i, 1);
    const float x = roadAt(z) + (i % 2 ? 1.0f : -1.0f) * between(1.7f, 6.6f, i, 2);
    const Vec3 at(x, place.height({x, z}) - 0.05f, z);
    // Needs place.eye and place.water; what is left out here is not replaced, so 90 is the upper
    // limit.
    if (length(at - place.eye) < 5 || at.y < place.water) continue;
    if (chance(i, 3) < 0.7f)
      addPine(place.things, at, between(1.0f, 1.6f, i, 4), i, at.y > 1.5f);
    else
      addRock(place.things, at, between(0.7f, 1.6f, i, 5), i);
  }
}

void addTruck(Landscape& place, Vec3 at, float yaw, bool burns) {
  const float lean = burns ? 12.0f : 3.0f;
  // `from` is not turned by `yaw`, so parts have to stay on the vertical axis through `at`.
  const auto put = [&](Vec3 from, Vec3 size, Color color) {
    place.things.push_back(
        {.at = at + from, .size = size, .angles = {0, yaw, lean}, .color = color, .bevel = 0.15f});
  };
  put({0, 0.1f, 0}, {0.7f, 0.3f, 1.5f}, hex(0x3A3E44));
  put({0, 0.5f, 0}, {0.74f, 0.62f, 1.0f}, hex(0x7C8268));
  if (!burns) return;
  place.things.push_back({.at = at + Vec3(0, 0.85f, 0),
                          .size = {0.3f, 0.4f, 0.3f},
                          .angles = {0, 30, 0},
                          .color = hex(0xFF8A33),
                          .top = {0.2f, 0.2f},
                          .glows = true});
  place.fires.push_back({at + Vec3(0, 1.2f, -0.3f), 3.4f});
}

void addSmoke(Landscape& place, Vec3 from, int seed) {
  for (int i = 0; i < 26; ++i) {
    const float age = static_cast<float>(i) / 2, size = 0.35f + 0.2f * age;
    // Rises evenly but drifts with the square of age: the last puff, at 12.5, is 5 up, about 4.7
    // aside and 2.85 wide.
    const Vec3 drift(0.03f * age * age + between(-0.2f, 0.2f, seed, i) * size, 0.4f * age, 0);
    place.things.push_back(
        {.at = from + drift,
         .size = Vec3(size, size * 0.9f, size),
         .angles = Vec3(chance(i, seed), chance(i, seed + 1), chance(i, seed + 2)) * 180.0f,
         .color = shade(hex(0x6A6470), 0.7f + 0.04f * age),
         .bevel = 0.45f});
  }
}

// A head that turns, on one leg.
void addWatchtower(Landscape& place, Vec3 at, float size, float yaw) {
  const auto put = [&](Vec3 from, Vec3 measures, Color color, Vec2 top = {1, 1}, bool glows = false) {
    // Turns the offset by the same yaw as the block itself, or the parts would come apart: at 90
    // degrees, z = -1 becomes x = -1.
    const float turn = glm::radians(yaw);
    const Vec3 turned(from.x * std::cos(turn) + from.z * std::sin(turn), from.y,
                      from.z * std::cos(turn) - from.x * std::sin(turn));
    place.things.push_back({.at = at + turned * size,
                            .size = measures * size,
                            .angles = {0, yaw, 0},
                            .color = color,
                            .top = top,
                            .bevel = 0.15f,
                            .glows = glows});
  };
  put({0, 0.2f, 0}, {1.5f, 0.5f, 1.5f}, hex(0x5A5E6A), {0.8f, 0.8f});
  put({0, 1.7f, 0}, {0.95f, 3.2f, 0.95f}, hex(0x7C7F8A), {0.72f, 0.72f});
  put({0, 3.25f, 0}, {1.1f, 0.16f, 1.1f}, hex(0xB8712E));
  put({0, 3.75f, 0}, {1.7f, 0.85f, 1.5f}, hex(0x5A5E6A));
  put({0, 3.8f, -0.74f}, {0.95f, 0.24f, 0.12f}, hex(0xFFB13A), {1, 1}, true);
  for (const float side : {-1.0f, 1.0f}) {
    put({side * 0.62f, 3.55f, -0.95f}, {0.14f, 0.14f, 0.9f}, hex(0x2B3038));
    put({side * 0.7f, 4.5f, 0.3f}, {0.05f, 0.9f, 0.05f}, hex(0x2B3038));
  }
  // Not turned by `yaw`; the -0.3 to the side suits the 14 degrees that tower() asks for.
  place.fires.push_back({at + Vec3(-0.3f, 3.7f, -1.6f) * size, 1.6f * size});
}

// The road goes through a river here, and somebody was faster.
Landscape ford() {
  Landscape place;
  place.water = -0.16f;
  place.height = [](Vec2 at) {
    const float fromMiddle = std::abs(at.y + 0.8f + std::sin(at.x * 0.35f) * 0.7f);
    // Within 2.2 of its middle the river's bed lies at -0.55, 0.39 under the water; from 4.2 on
    // the valley is as it was.
    return std::lerp(-0.55f, valley(at), smoothStep(2.2f, 4.2f, fromMiddle));
  };
  place.soil = [](Vec3 at) { return at.y < 0.05f ? hex(0x8C8076) : soilOfValley(at); };
  place.eye = {roadAt(-7.6f) + 0.2f, 1.25f, -7.6f};
  place.target = {roadAt(6) - 0.2f, 1.3f, 6};
  addWild(place);
  for (int i = 0; i < 16; ++i) {  // stepping stones, and what the river left
    // Past addWild(), which leaves out whatever is under water; seeds from 100 on differ from its
    // 0 to 89.
    const float z = between(-3.4f, 1.8f, i, 60), x = roadAt(z) + between(-3.2f, 3.6f, i, 61);
    addRock(place.things, {x, -0.3f, z}, between(0.25f, 0.6f, i, 62), i + 100);
  }
  for (const auto& [z, beside, yaw] : {std::tuple(4.6f, 0.9f, 30.0f), {7.4f, -0.4f, -40.0f}}) {
    // valley() does here for place.height: both trucks are more than 4.2 from the river's middle,
    // where the two agree.
    const Vec3 at(roadAt(z) + beside, valley({roadAt(z) + beside, z}) + 0.25f, z);
    addTruck(place, at, yaw, true);
    addSmoke(place, at + Vec3(0, 1.2f, 0.2f), static_cast<int>(z));
  }
  return place;
}

// At the foot of the tower that nobody has told.
Landscape tower() {
  Landscape place;
  place.height = valley;
  place.soil = soilOfValley;
  place.eye = {roadAt(3) + 0.4f, 0.9f, 3};
  place.target = {roadAt(9) + 1.2f, 2.6f, 9};
  place.view = 50;
  addWild(place);
  const Vec2 foot(roadAt(9) + 1.6f, 9);
  // Before the tower is added, or its own shapes would go too.
  std::erase_if(place.things,
                [&](const Shape& thing) { return length(Vec2(thing.at.x, thing.at.z) - foot) < 1.8f; });
  addWatchtower(place, {foot.x, valley(foot) - 0.1f, foot.y}, 1.0f, 14);
  return place;
}

}  // namespace

std::vector<Ground> allGrounds() { return {{"avg_ford", ford()}, {"avg_tower", tower()}}; }
