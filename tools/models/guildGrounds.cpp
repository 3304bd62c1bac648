// A guild's two homes: its base in the mountains, and its part of the front line. Each has a yard of plates
// with buildings around its middle.
#include "engine/math/noise.h"
#include "grounds.h"
#include "robots.h"
#include "scenery.h"

#include <cmath>

using engine::chance;
using engine::smoothStep;

namespace {

constexpr Color rust = hex(0xB8712E), red = hex(0xD9541E), shadow = hex(0x3A4250), light = hex(0x9AA5B6);
constexpr Color warm = hex(0xFFB35A), cold = hex(0x6FE0FF);
constexpr Vec3 warmLight{1, 0.45f, 0.15f}, coldLight{0.2f, 0.6f, 1};
constexpr float sides[] = {-1, 1};

// Robots look away from the player at 0 degrees.
void addRobot(Site site, float yaw) {
  const float turn = glm::radians(yaw);
  for (const auto& part : robotParts(allSeries()[0]))
    for (Shape shape : part) {
      // Places turn around the robot's middle and each shape turns by the same angle, or the robot
      // would fall apart; at 180 degrees x = 0.5 becomes -0.5.
      const Vec3 at = shape.at;
      shape.at = site.middle + Vec3(at.x * std::cos(turn) + at.z * std::sin(turn), at.y,
                                    at.z * std::cos(turn) - at.x * std::sin(turn));
      shape.angles.y += yaw;
      site.place.things.push_back(shape);
    }
}

void addPlate(Landscape& place, int x, int z, Color color) {
  // Plates are 1.12 wide every 1.15, which leaves a joint of 0.03; 0.2 thick around -0.1, their
  // tops lie at 0, where the buildings stand.
  Site{place, {static_cast<float>(x) * 1.15f, -0.1f, static_cast<float>(z) * 1.15f + 0.4f}}
      .block({}, {1.12f, 0.2f, 1.12f}, shade(color, between(0.92f, 1.08f, x, -z)))
      .bevel = 0.06f;
}

// All around the yard, but not where they would hide it.
void addPines(Landscape& place, int count, int seed, Vec2 yard, float farthest, float snowLine) {
  for (int i = 0; i < count; ++i) {
    const float angle = chance(i, seed) * 6.28f;
    // An ellipse around the yard's middle at z = 0.4, with `yard` as half axes and up to 4 more;
    // place.height has to be set before.
    const Vec2 at(std::cos(angle) * (yard.x + chance(i, seed + 1) * 4),
                  0.4f - std::sin(angle) * (yard.y + chance(i, seed + 2) * 4));
    const float height = place.height(at) - 0.05f;
    // `count` is the number of tries. With yard.y = 6.8, a tree straight before the player stands
    // at z = -6.4; one set 1 further out, at -7.4, is left out.
    if (at.y > -7 && at.y < farthest)
      addPine(place.things, {at.x, height, at.y}, between(1.1f, 1.7f, i, seed + 3), i, height > snowLine);
  }
}

void addTorches(Landscape& place, float z) {
  for (const float side : sides) {
    Site site{place, {side * 2.65f, 0, z}};
    site.block({0, 0.7f, 0}, {0.08f, 1.5f, 0.08f}, shadow);
    site.block({0, 1.5f, 0}, {0.12f, 0.1f, 0.12f}, hex(0xFF8C38)).glows = true;
    site.fire({0, 1.62f, -0.1f}, 5, {1, 0.53f, 0.21f});
  }
}

void addFlag(Site site, Vec3 at, Color pole) {
  site.block(at, {0.07f, 1.6f, 0.07f}, pole);
  // The cloth begins at x = 0.03, inside the pole's half width of 0.035, so no gap shows.
  site.block(at + Vec3(0.28f, 0.5f, 0), {0.5f, 0.5f, 0.04f}, red);
}

void addHeadquarters(Site site, Color wall) {
  site.block({0, 0.9f, 0}, {3, 1.8f, 2}, wall).top = {0.92f, 0.9f};
  // Storeys reach into each other: 0 to 1.8, 1.55 to 3.45, 3.425 to 3.875.
  site.block({0, 2.5f, 0.2f}, {1.5f, 1.9f, 1.3f}, shade(wall, 1.1f)).top = {0.8f, 0.8f};
  site.block({0, 3.65f, 0.2f}, {1.9f, 0.45f, 1.6f}, shadow);
  site.block({0, 3.65f, -0.63f}, {1.3f, 0.2f, 0.08f}, warm).glows = true;
  site.windows({0, 0.8f, -0.99f}, 5, {0.3f, 0.3f}, warm);
  site.block({0, 0.5f, -1.05f}, {0.7f, 1, 0.12f}, shadow);
  for (const float side : sides) addFlag(site, {side * 1.3f, 2.3f, -0.6f}, shadow);
  site.fire({0, 1, -1.8f}, 3, warmLight);
}

void addStorehouse(Site site, Color wall, Color gate) {
  for (int i = 0; i < 5; ++i)
    site.block({0, 0.75f, static_cast<float>(2 - i) * 0.52f}, {2.5f, 1.5f, 0.5f},
               shade(wall, i % 2 ? 0.85f : 0.95f))
        .top = {0.7f, 1};
  site.block({0, 0.55f, -1.36f}, {1.3f, 1.1f, 0.1f}, gate);
  for (int i = 0; i < 7; ++i) {
    // The last two stand half a unit higher, and i % 5 below gives them the rows of the first two,
    // so they lie on top of the heap.
    const float size = between(0.42f, 0.62f, i, 1), height = size / 2 + (i > 4 ? 0.5f : 0);
    site.block({between(1.7f, 2.4f, i, 2), height, 0.6f - static_cast<float>(i % 5) * 0.5f}, Vec3(size),
               i % 3 ? rust : hex(0x5A6270), {0, -40 * chance(i, 3), 0});
  }
}

void addMast(Site site, Color wall) {
  site.block({0, 0.45f, 0}, {1.6f, 0.9f, 1.5f}, wall).top = {0.9f, 0.9f};
  site.windows({0, 0.45f, -0.75f}, 3, {0.24f, 0.2f}, cold);
  for (int i = 0; i < 5; ++i) {
    // Five sections narrow from 0.62 to 0.26. Posts are 0.95 long but only 0.85 apart in height,
    // so each reaches into the next.
    const float height = 1.1f + static_cast<float>(i) * 0.85f, width = 0.62f - 0.09f * static_cast<float>(i);
    for (const float x : sides)
      for (const float z : sides)
        site.block(Vec3(x * width * 0.57f, height, z * width * 0.57f), {0.08f, 0.95f, 0.08f}, light);
    site.block({0, height + 0.42f, 0}, {width * 1.25f, 0.07f, width * 1.25f}, light);
  }
  site.round({0.1f, 4.2f, -0.5f}, {1.24f, 0.26f, 1.24f}, hex(0xC9D2DE), 0.2f).angles = {-70, 0, 0};
  site.block({0, 5.7f, 0}, {0.12f, 0.16f, 0.12f}, hex(0xFF5D4A)).glows = true;
}

void addSimulator(Site site, Color wall) {
  site.round({0, 0.35f, 0}, {2.9f, 0.7f, 2.9f}, wall);
  // The last number narrows the top to the width of the next ring: 2.9 * 0.79 = 2.29 meets 2.3,
  // and 2.3 * 0.54 = 1.24 meets the lamp. Change them together.
  site.round({0, 0.95f, 0}, {2.9f, 0.5f, 2.9f}, hex(0x8793A8), 0.79f);
  site.round({0, 1.4f, 0}, {2.3f, 0.4f, 2.3f}, light, 0.54f);
  site.round({0, 1.68f, 0}, {1.24f, 0.18f, 1.24f}, cold, 0.32f).glows = true;
  site.windows({0, 0.35f, -1.43f}, 3, {0.22f, 0.2f}, cold);
  site.fire({0, 0.6f, -1.9f}, 1.6f, coldLight);
}

// A gantry over a robot.
void addTestBench(Site site) {
  site.round({0, 0.04f, 0}, {2.4f, 0.12f, 2.4f}, hex(0x5A6372), 0.96f).corners = 32;
  // Finished before the next shape is added: place.things is a vector, and may move its shapes
  // when it grows.
  Shape& ring = site.round({0, 0.11f, 0}, {2.12f, 0.02f, 2.12f}, cold);
  ring.corners = 32;
  ring.glows = true;
  // Covers the middle of the glowing disc, up to 0.135 against 0.12, so that a ring of 0.06 is
  // left to see.
  site.round({0, 0.125f, 0}, {2, 0.02f, 2}, hex(0x39414E)).corners = 32;
  for (const float side : sides) {
    site.block({side * 1.25f, 1.05f, 0.2f}, {0.26f, 2.1f, 0.4f}, rust);
    site.block({side * 0.85f, 1.2f, 0.2f}, {0.7f, 0.12f, 0.14f}, shadow);
  }
  site.block({0, 2.15f, 0.2f}, {2.9f, 0.28f, 0.5f}, hex(0xD9963C));
  // Almost turned round, so that it faces the player.
  addRobot({site.place, site.middle + Vec3(0, 0.13f, -0.05f)}, 168);
}

void addCanteen(Site site, Color roof) {
  site.block({0, 0.5f, 0}, {2.5f, 1, 1.7f}, hex(0x7A6A5C));
  // Keeps its length but narrows to a quarter in depth: a ridge from left to right.
  site.block({0, 1.2f, 0}, {2.8f, 0.55f, 2}, roof).top = {1, 0.25f};
  site.block({0.8f, 1.75f, 0.2f}, {0.3f, 0.8f, 0.3f}, shadow);
  site.windows({-0.2f, 0.55f, -0.86f}, 3, {0.33f, 0.25f}, warm);
  site.block({0.95f, 0.4f, -0.88f}, {0.42f, 0.8f, 0.06f}, shadow);
  for (const float i : {0.0f, 1.0f, 2.0f})
    site.block({i * 0.7f - 1.1f, 0.16f, -1.45f}, {0.5f, 0.1f, 0.25f}, rust, {0, -8 * i, 0});
  site.fire({0, 0.7f, -1.8f}, 1.6f, warmLight);
}

void lookAtYard(Landscape& place) {
  // Looks down at about 36 degrees: 10.85 lower over 15.1 ahead. Both homes share this view.
  place.eye = {0, 11.4f, -14.2f};
  place.target = {0, 0.55f, 0.9f};
  place.view = 45.54f;
}

Landscape base() {
  constexpr Color wall = hex(0x6C7486), roof = hex(0x8C4A34);
  Landscape place;
  place.height = [](Vec2 at) {
    // The larger of both shares makes the flat ground a rectangle: 1 at its rim, 8.6 to the sides
    // and 5.6 before and behind z = 0.4. Within it the ground lies at -0.12, just under the tops
    // of the plates; hills are full from 1.9.
    const float away = std::max(std::abs(at.x) / 8.6f, std::abs(at.y - 0.4f) / 5.6f);
    return smoothStep(1, 1.9f, away) * (1 + hills({at.x * 0.3f + 3, 8 - at.y * 0.3f})) - 0.12f;
  };
  place.soil = [](Vec3 at) { return mix(hex(0x55545F), hex(0xB9C4D2), smoothStep(1.4f, 3, at.y)); };
  place.toSun = {-0.8f, 0.42f, 0.25f};
  place.sunlight = {1.9f, 1.05f, 0.58f};
  place.haze = {0.14f, 0.10f, 0.13f};
  place.thickness = 0.01f;
  lookAtYard(place);
  // Fifteen plates across reach to 7 * 1.15 + 0.56 = 8.61, the 8.6 where the height begins to
  // rise.
  for (int x = -7; x <= 7; ++x)
    for (int z = -4; z <= 5; ++z) addPlate(place, x, z, hex(0x5C6370));
  addHeadquarters({place, {0, 0, 3.2f}}, wall);
  addStorehouse({place, {-5.4f, 0, 2.7f}}, wall, roof);
  addMast({place, {5.3f, 0, 3}}, wall);
  addSimulator({place, {-5.2f, 0, -2.2f}}, wall);
  addTestBench({place, {0, 0, -2.2f}});
  addCanteen({place, {5.2f, 0, -2.1f}}, roof);
  // Snow on trees from 1.4, as on the ground in place.soil.
  addPines(place, 40, 71, {9.8f, 6.8f}, 20, 1.4f);
  addTorches(place, 0.4f);
  return place;
}

// With gaps where it was hit.
void addWall(Landscape& place, Color color) {
  for (int i = -9; i <= 9; ++i) {
    // The gaps are at x = -5 and 6.25; the rubble below is strewn around the same places, so move
    // both together.
    if (i == -4 || i == 5) continue;
    const float height = chance(i, 91);
    Site site{place, {static_cast<float>(i) * 1.25f, 0.75f, 6.1f - static_cast<float>(i % 2) * 0.12f}};
    site.block({}, {1.22f, 1.6f + height * 0.35f, 0.55f}, shade(color, 0.9f + 0.2f * height));
    if (height < 0.7f) site.block({0, 1 + height * 0.15f, 0}, {0.5f, 0.35f, 0.6f}, shade(color, 0.9f));
  }
  for (int i = 0; i < 16; ++i) {
    const float size = between(0.3f, 0.6f, i, 5), x = (i % 2 ? 6.3f : -5.0f) + between(-0.8f, 0.8f, i, 6);
    Site{place, {x, size * 0.4f, between(4.6f, 5.4f, i, 7)}}.block({}, Vec3(size), shade(color, 0.8f),
                                                                   {0, chance(i, 8) * 60, 0});
  }
}

void addWarRoom(Site site, Color wall) {
  site.block({0, 0.7f, 0}, {3.6f, 1.4f, 2.1f}, wall).top = {0.86f, 0.8f};
  site.block({0, 1.75f, 0.1f}, {2, 0.8f, 1.3f}, shade(wall, 1.12f)).top = {0.8f, 0.8f};
  site.windows({0, 1.72f, -0.5f}, 4, {0.2f, 0.11f}, hex(0xFF5D4A));
  site.windows({0, 0.72f, -1}, 5, {0.3f, 0.15f}, warm);
  site.block({0, 0.45f, -1.02f}, {0.8f, 0.9f, 0.14f}, shadow);
  for (const float side : sides) addFlag(site, {side * 0.7f, 2.8f, 0.2f}, light);
  site.fire({0, 1, -1.8f}, 2.4f, {1, 0.35f, 0.15f});
}

void addFuelDepot(Site site, Color gate) {
  for (const int i : {-1, 0, 1}) {
    // The middle tank stands 0.5 nearer. In one line, 1.05 apart, the bands of 1.1 would cut into
    // each other; so they are 1.16 apart.
    Site tank{site.place, site.middle + Vec3(static_cast<float>(i) * 1.05f, 0, i ? 0.2f : -0.3f)};
    tank.round({0, 0.8f, 0}, {1.04f, 1.6f, 1.04f}, i ? hex(0x7C8799) : rust);
    tank.round({0, 1.72f, 0}, {1.04f, 0.28f, 1.04f}, light, 0.35f);
    tank.round({0, 1.15f, 0}, {1.1f, 0.12f, 1.1f}, hex(0xFFC56B));
  }
  site.block({0, 0.25f, -1}, {3, 0.14f, 0.14f}, light);
  site.block({1.2f, 0.45f, -1}, {0.4f, 0.9f, 0.4f}, gate);
}

void addTrophyHall(Site site, Color wall) {
  site.block({0, 0.12f, 0}, {3, 0.24f, 2.2f}, shade(wall, 1.1f));
  site.block({0, 0.95f, 0.25f}, {2.3f, 1.5f, 1.3f}, shade(wall, 0.9f));
  // Narrows in width, not in depth: the ridge runs towards the player, who sees the gable.
  site.block({0, 1.85f, -0.1f}, {3, 0.5f, 2.1f}, hex(0x8793A8)).top = {0.35f, 1};
  site.block({0, 1.75f, -1.12f}, {0.5f, 0.5f, 0.1f}, hex(0xFFC56B), {0, 0, 45}).glows = true;
  site.windows({0, 0.9f, -0.42f}, 3, {0.24f, 0.35f}, warm);
  // From 0.225 to 1.675, so the columns reach into the plinth, up to 0.24, and the roof, from 1.6.
  for (const float x : {-1.1f, -0.4f, 0.4f, 1.1f})
    site.round({x, 0.95f, -0.75f}, {0.26f, 1.45f, 0.26f}, hex(0xB9C4D2));
}

void addHospital(Site site) {
  constexpr Color green = hex(0x5BE08A);
  for (const float i : {0.0f, 1.0f}) {
    Site tent{site.place, site.middle + Vec3(i * 1.9f - 0.95f, 0, i * -0.3f)};
    tent.block({0, 0.4f, 0}, {1.75f, 0.8f, 2}, hex(0xC9D2DE));
    tent.block({0, 1.1f, 0}, {1.9f, 0.75f, 2.15f}, hex(0xA4AEBC)).top = {0.08f, 1};
    tent.block({0, 0.42f, -1.02f}, {0.6f, 0.8f, 0.06f}, shadow);
  }
  site.block({-0.95f, 1.1f, -1.12f}, {0.44f, 0.14f, 0.06f}, green).glows = true;
  // Deeper by 0.01 than the other bar, so that their fronts do not lie in one plane where they
  // cross.
  site.block({-0.95f, 1.1f, -1.12f}, {0.14f, 0.44f, 0.07f}, green).glows = true;
  // Two by two: i % 2 picks the column, i / 2 the layer.
  for (int i = 0; i < 4; ++i)
    site.block({i % 2 ? 2.75f : 2.3f, i / 2 ? 0.6f : 0.2f, -0.5f}, {0.42f, 0.38f, 0.42f},
               i % 2 ? rust : hex(0x5A6270), {0, -10 * static_cast<float>(i), 0});
  site.fire({0, 0.9f, -1.9f}, 1.1f, {0.3f, 1, 0.5f});
}

// A tower with a gun, behind sandbags.
void addForwardPost(Site site, Color wall) {
  site.round({0, 0.45f, 0}, {2.5f, 0.9f, 2.5f}, wall, 0.84f).corners = 8;
  site.round({0, 1.15f, 0}, {1.7f, 0.6f, 1.7f}, shade(wall, 1.1f), 0.82f).corners = 8;
  site.round({0, 1.52f, 0}, {2.1f, 0.2f, 2.1f}, hex(0x4A515E)).corners = 8;
  site.block({0, 1.85f, 0}, {0.8f, 0.5f, 0.8f}, hex(0x7C8799), {0, -25, 0});
  site.block({-0.35f, 1.95f, 0.85f}, {0.16f, 0.16f, 1.5f}, shadow, {-8, -22, 0});
  site.windows({0, 0.6f, -1.15f}, 3, {0.18f, 0.15f}, cold);
  // Seven bags, each turned 5 degrees further, from 14 to -16, so that the row bends.
  for (int i = 0; i < 7; ++i) {
    const float along = static_cast<float>(i);
    site.block({along * 0.62f - 1.9f, 0.16f, -1.55f}, {0.58f, 0.3f, 0.34f}, hex(0x7A6A5C),
               {0, 14 - along * 5, 0});
  }
  site.fire({0, 0.7f, -1.5f}, 1.4f, coldLight);
}

Landscape front() {
  constexpr Color wall = hex(0x5E6470);
  Landscape place;
  place.height = [](Vec2 at) {
    // No std::abs() for z here: the ground rises at the sides and towards the player but stays
    // open at the back, where `behind` lifts hills of its own from 6.4 on, past the wall at 6.1.
    const float away = std::max(std::abs(at.x) / 8.8f, (0.4f - at.y) / 5.6f);
    const float behind = smoothStep(6.4f, 9.5f, at.y) * hills({at.x * 0.25f + 20, at.y * -0.25f}) * 0.8f;
    const float around = 0.8f + hills({at.x * 0.3f + 33, 18 - at.y * 0.3f}) * 0.8f;
    return smoothStep(1, 1.9f, away) * around + behind - 0.12f;
  };
  place.soil = [](Vec3 at) { return mix(hex(0x4E4A50), hex(0xC4CCDA), smoothStep(1.9f, 3.6f, at.y)); };
  place.toSun = {0.75f, 0.36f, 0.35f};
  place.sunlight = {1.7f, 0.82f, 0.45f};
  place.haze = {0.17f, 0.09f, 0.09f};
  place.thickness = 0.013f;
  lookAtYard(place);
  // Plate x, z is laid where chance() is below 0.86; the gaps show the ground 0.12 deeper.
  for (int x = -7; x <= 7; ++x)
    for (int z = -4; z <= 4; ++z)
      if (chance(x + 5, 9 - z) < 0.86f) addPlate(place, x, z, hex(0x555963));  // some are gone
  addWall(place, wall);
  addWarRoom({place, {0, 0, 3}}, wall);
  addFuelDepot({place, {-5.4f, 0, 2.8f}}, hex(0x6E3A2E));
  addTrophyHall({place, {5.6f, 0, 3.1f}}, wall);
  addHospital({place, {-4.4f, 0, -2.1f}});
  addForwardPost({place, {4.7f, 0, -2.5f}}, wall);
  // Almost with its back to the player, towards the wall.
  addRobot({place, {0.2f, 0.05f, -1.2f}}, -8);
  // None past 5.5, so that none stands in the wall at 6.1; 1.9 is again where the snow begins on
  // the ground.
  addPines(place, 34, 171, {10.2f, 7.4f}, 5.5f, 1.9f);
  for (int i = 0; i < 10; ++i) {
    const Vec2 at(between(-11, 11, i, 41), between(8.2f, 12.2f, i, 42));
    addRock(place.things, {at.x, place.height(at), at.y}, between(0.8f, 1.8f, i, 43), i, hex(0x55525A));
  }
  addTorches(place, 0.2f);
  // Only fires, no shapes, beyond the wall.
  for (const Vec3& at : {Vec3(-5, 1.3f, 8), {6.2f, 1.3f, 8.6f}, {1.2f, 2.2f, 10}})  // of the war
    place.fires.push_back({at, 9, {1, 0.32f, 0.08f}});
  return place;
}

}  // namespace

std::vector<Ground> guildGrounds() {
  return {{"UI/BG/guild_base", base(), 1280, 852}, {"UI/BG/guild_front", front(), 1280, 852}};
}
