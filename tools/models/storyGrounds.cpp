/*
 * Builds four landscapes along one winding road and pairs each with the name of its texture. Each
 * sets its ground, soil and eye, then lets `addWild` scatter pines and rocks, which reads the
 * height, the eye and the water and so has to come after them. Three of them then erase what grew
 * where their landmark or cutting belongs, and only afterwards add the tower, bridge or digger,
 * whose own shapes would otherwise be erased too. Positions on the ground are a `Vec2` whose `y`
 * is the depth `z`.
 */
#include "colors.h"
#include "engine/math/noise.h"
#include "grounds.h"
#include "scenery.h"

#include <cmath>

using engine::chance;
using engine::smoothStep;

namespace {

// The road winds through its valley, away from the player.
float roadAt(float z) { return std::sin(1 - z * 0.37f) * 1.4f - std::sin(z * 0.16f) * 4.2f; }

// The hills fade in with the distance from the road: none up to 1.2, full from 7 on. The road
// itself lies at exactly -0.12, which the water levels and decks below count on.
float valley(Vec2 at) {
  const float away = std::abs(at.x - roadAt(at.y));
  return hills({at.x * 0.2f + 3, 8 - at.y * 0.2f}) * smoothStep(1.2f, 7, away) - (away < 1.1f ? 0.12f : 0);
}

Color stoneAndSnow(Vec3 at) { return mix(hex(0x5C5A66), hex(0xB9C2CF), smoothStep(1.6f, 3.4f, at.y)); }
// The colour reaches 1.15 from the middle, slightly past the sunken bed at 1.1, so the step at its
// edge is coloured as road too.
Color soilOfValley(Vec3 at) {
  return std::abs(at.x - roadAt(at.z)) < 1.15f ? hex(0xB8A28C) : stoneAndSnow(at);
}

// What grows and lies beside the road, but not right before the player.
void addWild(Landscape& place) {
  // These are 90 tries, not 90 things, as some are skipped. Each draw depends on `i` alone, so
  // skipping one leaves the others where they are.
  for (int i = 0; i < 90; ++i) {
    const float z = between(-7, 30, i, 1);
    // Odd numbers go to the side of greater `x`, even ones to the other. The least distance of 1.7
    // keeps the road clear.
    const float x = roadAt(z) + (i % 2 ? 1.0f : -1.0f) * between(1.7f, 6.6f, i, 2);
    const Vec3 at(x, place.height({x, z}) - 0.05f, z);
    if (length(at - place.eye) < 5 || at.y < place.water) continue;
    if (chance(i, 3) < 0.7f)
      addPine(place.things, at, between(1.0f, 1.6f, i, 4), i, at.y > 1.5f);
    else
      addRock(place.things, at, between(0.7f, 1.6f, i, 5), i);
  }
}

// `at` is the truck's place on the ground. Both boxes sit straight above it, so they need only the
// shared angles and no turned offsets.
void addTruck(Landscape& place, Vec3 at, float yaw, bool burns) {
  const float lean = burns ? 12.0f : 3.0f;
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
    // `age` runs from 0 to 12.5. The last puff is 2.85 wide, 5 up and about 4.7 aside; the squared
    // drift bends the column over as it rises.
    const float age = static_cast<float>(i) / 2, size = 0.35f + 0.2f * age;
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
    // `angles` turns a shape only about itself, so the offset has to be turned by the same yaw to
    // keep the parts together. At a yaw of 90, an offset of 1 along z becomes 1 along x.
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
  // The lit slit is on the side of lower `z`, which faces the player before the yaw is applied.
  put({0, 3.8f, -0.74f}, {0.95f, 0.24f, 0.12f}, hex(0xFFB13A), {1, 1}, true);
  for (const float side : {-1.0f, 1.0f}) {
    put({side * 0.62f, 3.55f, -0.95f}, {0.14f, 0.14f, 0.9f}, hex(0x2B3038));
    put({side * 0.7f, 4.5f, 0.3f}, {0.05f, 0.9f, 0.05f}, hex(0x2B3038));
  }
  place.fires.push_back({at + Vec3(-0.3f, 3.7f, -1.6f) * size, 1.6f * size});
}

// A deck with rails between two gates, along z.
void addBridge(Landscape& place, float x, float near, float far) {
  const auto put = [&](Vec3 at, Vec3 size, Color color, bool glows = false) {
    place.things.push_back(
        {.at = Vec3(x, 0, 0) + at, .size = size, .color = color, .bevel = 0.1f, .glows = glows});
  };
  // The deck reaches 0.8 past each bank: from -3.4 to 8 it becomes 13 long, centred on 2.3.
  const float middle = (near + far) / 2, length = far - near + 1.6f;
  put({0, 0.05f, middle}, {2.3f, 0.22f, length}, hex(0x6B6660));
  for (const float side : {-1.0f, 1.0f}) {
    put({side * 1.2f, 0.55f, middle}, {0.09f, 0.08f, length}, hex(0xB8712E));
    // Posts start at `near` and stop before `far`, so the last one may stand up to 0.9 short of
    // it.
    for (float z = near; z < far; z += 0.9f) put({side * 1.2f, 0.3f, z}, {0.07f, 0.5f, 0.07f}, hex(0x4A515E));
  }
  for (const float z : {near + 1.2f, far - 1.2f}) {
    put({0, 3.0f, z}, {2.9f, 0.34f, 0.4f}, hex(0x5A5E6A));
    for (const float side : {-1.35f, 1.35f}) {
      // The pillars go from 3.5 down to -1.5, just below the river bed of `bridge` at -1.4, so
      // they don't end in the water.
      put({side, 1.0f, z}, {0.42f, 5.0f, 0.5f}, hex(0x7C7F8A));
      put({side, 3.62f, z}, {0.3f, 0.24f, 0.36f}, hex(0xFFB13A), true);
    }
  }
}

// A bar in two colours, and the hut of whoever lifts it.
void addBarrier(Landscape& place, Vec3 at) {
  const auto put = [&](Vec3 from, Vec3 size, Color color, bool glows = false) {
    place.things.push_back({.at = at + from, .size = size, .color = color, .bevel = 0.1f, .glows = glows});
  };
  // Eight pieces as wide as their spacing make one bar without gaps, from -1.28 to 1.28.
  for (int i = 0; i < 8; ++i)
    put({-1.12f + 0.32f * static_cast<float>(i), 0.85f, 0}, {0.32f, 0.13f, 0.1f},
        i % 2 ? hex(0xC9443A) : hex(0xD9DEE6));
  put({1.75f, 0.55f, -0.2f}, {0.8f, 1.3f, 0.8f}, hex(0x5A5E6A));
  put({1.75f, 1.28f, -0.2f}, {1.0f, 0.16f, 1.0f}, hex(0xB8712E));
  put({1.75f, 0.8f, -0.61f}, {0.46f, 0.34f, 0.06f}, hex(0xFFB35A), true);
  place.fires.push_back({at + Vec3(1.6f, 0.9f, -1.2f), 1.2f});
}

// A wheel of teeth on an arm.
void addDigger(Landscape& place, Vec3 at) {
  // The returned shape may move with the next `put`, so it is changed at once.
  const auto put = [&](Vec3 from, Vec3 size, Color color, Vec3 angles = {0, 20, 0}) -> Shape& {
    place.things.push_back({.at = at + from, .size = size, .angles = angles, .color = color, .bevel = 0.15f});
    return place.things.back();
  };
  put({0.3f, 0.3f, 0.8f}, {1.3f, 0.5f, 1.8f}, hex(0x3A3E44));
  put({0.3f, 0.95f, 0.9f}, {1.0f, 0.9f, 1.2f}, hex(0xD9963C));
  put({0.1f, 1.1f, 0.26f}, {0.5f, 0.2f, 0.08f}, hex(0xFFB35A)).glows = true;
  put({-0.2f, 1.5f, -0.2f}, {0.24f, 0.24f, 2.2f}, hex(0xB8712E), {-18, 20, 0});
  const Vec3 hub(-0.55f, 1.9f, -1.2f);
  // The wheel is made as a flat disc, and the 90 stands it on its edge.
  put(hub, {1.7f, 0.3f, 1.7f}, hex(0x565F6B), {0, 20, 90}).isRound = true;
  constexpr int teeth = 10;
  for (int i = 0; i < teeth; ++i) {
    // Teeth are 36 degrees apart in the plane of y and z, at 0.95 from the hub, where the wheel
    // ends at 0.85. The second sits 0.56 up and 0.77 along z, and `-angle` tilts it to match.
    const float angle = static_cast<float>(i) * 360 / teeth, turn = glm::radians(angle);
    put(hub + Vec3(0, std::sin(turn), std::cos(turn)) * 0.95f, {0.34f, 0.26f, 0.26f}, hex(0xC9D6E2),
        {-angle, 20, 0});
  }
  place.fires.push_back({at + Vec3(-0.2f, 1.3f, -0.8f), 2.4f});
}

// The road goes through a river here, and somebody was faster.
Landscape ford() {
  Landscape place;
  // Has to stay below the road's -0.12, or the water would cover the road outside the river too.
  place.water = -0.16f;
  place.height = [](Vec2 at) {
    // The river crosses the road near z = -0.8 and sways by up to 0.7. Its bed is flat at -0.55
    // within 2.2 of that line and has become the valley at 4.2.
    const float fromMiddle = std::abs(at.y + 0.8f + std::sin(at.x * 0.35f) * 0.7f);
    return std::lerp(-0.55f, valley(at), smoothStep(2.2f, 4.2f, fromMiddle));
  };
  place.soil = [](Vec3 at) { return at.y < 0.05f ? hex(0x8C8076) : soilOfValley(at); };
  place.eye = {roadAt(-7.6f) + 0.2f, 1.25f, -7.6f};
  place.target = {roadAt(6) - 0.2f, 1.3f, 6};
  addWild(place);
  for (int i = 0; i < 16; ++i) {  // stepping stones, and what the river left
    const float z = between(-3.4f, 1.8f, i, 60), x = roadAt(z) + between(-3.2f, 3.6f, i, 61);
    // Seeds from 100 on keep these stones from repeating the shapes of the rocks in `addWild`,
    // whose seeds end at 89.
    addRock(place.things, {x, -0.3f, z}, between(0.25f, 0.6f, i, 62), i + 100);
  }
  for (const auto& [z, beside, yaw] : {std::tuple(4.6f, 0.9f, 30.0f), {7.4f, -0.4f, -40.0f}}) {
    // `valley` can stand in for `place.height` here, because both trucks are more than 4.2 from
    // the river's middle, where the two agree.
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
  // Measured on the ground plan, so a pine's tiers, which share one x and z, go or stay together.
  std::erase_if(place.things,
                [&](const Shape& thing) { return length(Vec2(thing.at.x, thing.at.z) - foot) < 1.8f; });
  addWatchtower(place, {foot.x, valley(foot) - 0.1f, foot.y}, 1.0f, 14);
  return place;
}

// Over deeper water, and closed.
Landscape bridge() {
  Landscape place;
  place.water = -0.5f;
  // Being `constexpr`, these can be read in the height function below without a capture.
  constexpr float near = -3.4f, far = 8, middle = (near + far) / 2;  // its banks
  place.height = [](Vec2 at) {
    // Distance as a share of half the span, 5.7, so 1 is at a bank. The bed lies at -1.4 up to
    // 0.85, and the valley is reached at 1.1.
    const float fromMiddle = std::abs(at.y - middle + std::sin(at.x * 0.3f) * 0.6f) / (far - middle);
    return std::lerp(-1.4f, valley(at) + 0.1f, smoothStep(0.85f, 1.1f, fromMiddle));
  };
  place.soil = soilOfValley;
  const float x = roadAt(near);
  place.eye = {x - 1.5f, 1.3f, -8.2f};
  place.target = {x + 0.5f, 1.4f, 4};
  addWild(place);
  // The bridge runs straight while the road winds, so a strip 4 wide is cleared along the bridge,
  // not along the road. It has no lower limit in z, which also clears the way to the barrier.
  std::erase_if(place.things,
                [&](const Shape& thing) { return std::abs(thing.at.x - x) < 2 && thing.at.z < far + 3; });
  addBridge(place, x, near, far);
  addBarrier(place, {x, 0, near - 0.3f});
  return place;
}

// Somebody has taken a hill away, and left his machine.
Landscape cutting() {
  Landscape place;
  place.height = [](Vec2 at) {
    const float hill = 4.4f * smoothStep(0.5f, 2.6f, at.y) * (1 - smoothStep(7, 11, at.y));
    // The cut begins 1.7 from the road's middle and climbs 3 for each 1 outwards until it meets
    // the hill. At z = 5, a point 2.2 away is raised by 1.5, and from about 3.2 on by the full
    // 4.4.
    const float fromEdge = std::abs(at.x - roadAt(at.y)) - 1.7f;
    return valley(at) + std::min(hill, std::max(0.0f, fromEdge) * 3);
  };
  place.soil = [](Vec3 at) {
    // The limit on height keeps the floor of the cut and the road in their usual colours.
    const bool isFresh = at.z > 0 && at.z < 11 && std::abs(at.x - roadAt(at.z)) < 4.6f && at.y > 0.1f;
    return isFresh ? hex(0x8A6A55) : soilOfValley(at);
  };
  place.eye = {roadAt(-7.6f) + 0.1f, 1.3f, -7.6f};
  place.target = {roadAt(0) - 0.2f, 1.7f, 4};
  addWild(place);
  // Clears the whole width, since plants set on the raised ground would stand on the fresh cut,
  // and the nearer part would hide the digger.
  std::erase_if(place.things, [](const Shape& thing) { return thing.at.z > -4.5f && thing.at.z < 12; });
  addDigger(place, {roadAt(0) + 0.6f, 0, 0.2f});
  return place;
}

}  // namespace

// Each call builds the four landscapes anew.
std::vector<Ground> storyGrounds() {
  const std::string folder = "Textures/AVGBG/";
  return {{folder + "avg_ford", ford()},
          {folder + "avg_tower", tower()},
          {folder + "avg_bridge", bridge()},
          {folder + "avg_cut", cutting()}};
}
