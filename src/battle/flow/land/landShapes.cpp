/*
 * Builds the geometry of a single tile: its sides, and the rocks, trees, walls, pebbles and fires
 * that its landform calls for. buildTile takes height and form from the Land, adds triangles to
 * the caller's shape and flames to the caller's list, and hands back the flat top, which it does
 * not add itself. All variety comes from chance() and noise() fed with the tile's coordinates, so
 * it is tied to the place and not to the order of building.
 */
#include "battle/flow/land/landShapes.h"

#include "engine/math/angles.h"
#include "engine/math/noise.h"
#include "engine/shapes/nature.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <string>

using namespace engine;

namespace {

// What lies on the open land, and on what stands there.
struct Cover {
  uint32_t color, worn;  // and what shows where there is less of it
  uint32_t onWalls;
  bool isSnow = false;
};
const Cover& coverOf(const Land& land) {
  static const Cover snow{0xD3DEE9, 0x8B8688, 0xE4EDF5, true};
  static const std::map<std::string, Cover> others{{"ash", {0x827C7C, 0x57504F, 0x9D9694}},
                                                   {"rust", {0x8C7562, 0x6C737C, 0xA38A74}},
                                                   {"cinders", {0x6B5E60, 0x524649, 0x857778}}};
  // Any name that is not in the table, an empty one included, gives snow.
  const auto found = others.find(land.ground);
  return found == others.end() ? snow : found->second;
}

// A plain block that stands on the ground.
Part block(Vec3 at, float yaw, Vec3 size, uint32_t color) {
  return {
      .at = at, .angles = {0, yaw, 0}, .size = size, .color = linear(color), .bevel = 0, .standsOpen = true};
}

void addWall(Shape& to, Vec3 at, float yaw, float high, int seed, uint32_t lid) {
  const Quat turn = fromAngles({0, yaw, 0});
  for (int i = 0; i < 3; ++i) {
    const float h = high * (0.45f + 0.65f * chance(seed, i));
    // A block is placed by its middle, so half the height is added to keep its foot on the ground.
    // The lid covers the top of the stones, which therefore need none of their own.
    const Vec3 middle = at + turn * Vec3(static_cast<float>(i - 1) * 0.3f, h / 2, 0);
    Part stones = block(middle, yaw, {0.29f, h, 0.14f}, 0x7E8088);
    stones.color = vary(stones.color, chance(seed, i + 3));
    stones.hasNoLid = true;
    add(to, stones);
    add(to, block(middle + Vec3(0, h / 2 + 0.02f, 0), yaw, {0.3f, 0.05f, 0.16f}, lid));
  }
  for (const float x : {-0.25f, 0.1f})
    add(to, block(at + turn * Vec3(x, 0.05f, 0.23f), yaw + 30, {0.15f, 0.11f, 0.12f}, 0x74767E));
}

void addFire(Shape& to, Vec3 at, std::vector<Flame>& flames) {
  Part fire = block(at, 30, {0.15f, 0.2f, 0.15f}, 0xFF5E18);
  fire.top = {0.2f, 0.2f};
  fire.glow = 1.3f;
  add(to, fire);
  // The block is what one sees; the flame is what LandLight gets as a source of light. Both are
  // needed for a fire that also lights its surroundings.
  flames.push_back({at + Vec3(0, 0.2f, 0), Vec3(1, 0.42f, 0.12f) * 0.55f});
}

void addPebbles(Shape& to, Vec3 at, int x, int y) {
  for (int i = 0; i < 3; ++i) {
    const Vec3 aside(chance(x, i * 7 + y) - 0.5f, 0.03f, chance(x + 3, i * 5 + y) - 0.5f);
    Part pebble = block(at + aside * 0.7f, chance(x, i) * 90, {0.17f, 0.1f, 0.14f}, 0xB9C4CE);
    pebble.top = {0.6f, 0.6f};
    pebble.sides = 5;
    add(to, pebble);
  }
}

// Trees on the map stand at the corners, and low: units are seen between them.
void addWoods(Shape& to, Vec3 at, bool isInside, float grown, int seed, float h, bool hasSnow) {
  if (!isInside) {
    addPine(to, at + Vec3(-0.18f, 0, 0.12f), 1.1f * grown, seed, hasSnow);
    if (h > 0.4f) addPine(to, at + Vec3(0.23f, 0, -0.18f), 0.78f * grown, seed + 1, hasSnow);
    return;
  }
  // The two bits of i choose the corner: i = 1 is (0.33, -0.33), i = 2 is (-0.33, 0.33). Each
  // corner has its own chance of staying empty.
  for (int i = 0; i < 4; ++i)
    if (chance(seed, i + 50) < 0.8f)
      addPine(to, at + Vec3(i & 1 ? 0.33f : -0.33f, 0, i & 2 ? 0.33f : -0.33f),
              0.5f + 0.25f * chance(seed, i), seed + i, hasSnow);
}

Vec3 colorOf(const Land& land, int x, int y, float h) {
  const bool isInside = land.isInside(x, y);
  const float edge = isInside ? 1 : 0.72f;  // what matters is lighter than what lies about it
  switch (land.at(x, y)) {
    case Land::ford:
      return linear(0x6FA6BC);
    case Land::water:
      return linear(0x2C5F80);
    case Land::ruins:
      return vary(linear(0xA9AFB8), h, 0.14f) * edge;
    case Land::cliff:
      return vary(linear(0x8E97A5), h, 0.18f) * edge;
    case Land::embers:
      return vary(linear(0x4A3A3C), h, 0.18f) * edge;
    default:
      // Plain, woods and high ground all come here. Worn patches follow a slow noise, so they
      // spread over neighbouring tiles, and appear only on the map.
      if (isInside && noise(Vec2(x, y) * 0.45f + Vec2(9)) > 0.66f)
        return vary(linear(coverOf(land).worn), h, 0.15f);
      return vary(linear(coverOf(land).color), h, isInside ? 0.09f : 0.04f) * edge;
  }
}

// One of the four sides of a tile: a strip that may lean outwards.
struct Strip {
  // Heights are absolute, and the outward distances are measured from the middle of the tile.
  float low, high, lowOut, highOut;
};
void addSide(Shape& shape, Vec3 at, Vec3 out, Strip strip, Vec3 color) {
  const Vec3 foot(at.x, 0, at.z), along(out.z, 0, -out.x);
  const Vec3 p = foot + out * strip.lowOut + Vec3(0, strip.low, 0);
  const Vec3 q = foot + out * strip.highOut + Vec3(0, strip.high, 0);
  // At each height the strip is as wide to both sides as it is far out, so the four sides of a
  // tile meet at its corners, even when they lean.
  const Vec3 a = p - along * strip.lowOut, b = q - along * strip.highOut;
  const Vec3 c = q + along * strip.highOut, d = p + along * strip.lowOut;
  const Vec3 normal = normalize(cross(b - a, c - a));
  // If the normal points into the tile, it is turned round and two corners of each triangle change
  // places, so that winding and normal still agree.
  if (dot(normal, out + Vec3(0, 0.1f, 0)) < 0) {
    shape.push_back({a, c, b, -normal, color});
    shape.push_back({a, d, c, -normal, color});
  } else {
    shape.push_back({a, b, c, normal, color});
    shape.push_back({a, c, d, normal, color});
  }
}

}  // namespace

// Tiles to walk on are blocks with a gap and a bevel; past the edge the land is whole.
TileTop buildTile(const Land& land, int x, int y, Shape& shape, std::vector<Flame>& flames) {
  const Vec3 at = land.place(x, y);
  const char form = land.at(x, y);
  const bool isInside = land.isInside(x, y), isWet = form == Land::water || form == Land::ford;
  const float h = chance(x + 31, y + 17);
  const Vec3 color = colorOf(land, x, y, h), earth = isWet ? color * 0.7f : linear(0x6E6A70);

  // Two neighbours on the map leave a gap of 0.024 between them; past the edge the tiles touch.
  const float half = isInside ? 0.488f : 0.5f, bevel = isInside ? 0.03f : 0;
  for (const auto& [outX, outY] : {std::pair{0, -1}, {1, 0}, {0, 1}, {-1, 0}}) {
    const Vec3 out(outX, 0, outY);
    const int nextX = x + outX, nextY = y + outY;
    // Beyond the rim no tile is built. Taking this tile's own height there means that no side is
    // made at the outer border.
    const float next = land.beyond(nextX, nextY) > Land::rim ? at.y : land.top(nextX, nextY);
    if (isInside) addSide(shape, at, out, {at.y - bevel, at.y, half, half - bevel}, color);
    // Tiles on the map need every side because of the gap; others only where they border the map
    // or a lower tile. A high tile at 0.42 beside a plain one at 0 gets earth from -0.14 up to
    // 0.39.
    if (isInside || land.isInside(nextX, nextY) || next < at.y)
      addSide(shape, at, out, {std::min(next, at.y) - 0.14f, at.y - bevel, half, half}, earth);
  }

  const Cover& cover = coverOf(land);
  const int seed = x * 13 + y * 7;
  // What grows gets larger with distance: 0.9 on the first tile past the edge, 1.86 on the
  // seventh.
  const float grown = isInside ? 0.9f : 0.9f + 0.16f * (land.beyond(x, y) - 1);
  if (form == Land::ford) addPebbles(shape, at, x, y);
  if (form == Land::cliff) addRock(shape, at, grown, seed);
  if (form == Land::woods) addWoods(shape, at, isInside, grown, seed, h, cover.isSnow);
  if (form == Land::ruins) {
    addWall(shape, at + Vec3(0, 0, 0.38f), 0, (isInside ? 0.42f : 0.6f) * grown, seed, cover.onWalls);
    if (h > 0.45f) addWall(shape, at + Vec3(-0.38f, 0, -0.05f), 90, 0.4f * grown, seed + 5, cover.onWalls);
    if (land.beyond(x, y) < 4 && chance(seed, 77) < 0.6f)
      addFire(shape, at + Vec3(0.22f, 0.09f, 0.14f), flames);
  }
  // The top ends where the bevel begins: 0.458 from the middle on the map, 0.5 past its edge.
  return {at, color, half - bevel, form, isInside};
}
