// The lands that nations fight over, from above: six-sided cells in the sea.
#include "engine/math/noise.h"
#include "grounds.h"
#include "scenery.h"
#include "war/nation/map/HexOutline.h"

#include <cmath>

using engine::chance;
using engine::smoothStep;

namespace {

constexpr float middle = 12;  // of the lands, along z: a landscape has more ground ahead than behind

// Cuts the sea into strips 0.05 deep and cells 1.5 wide, each strip shifted by its own chance so
// that the waves don't line up. A cell under 0.055 holds one, a lighter dash that covers its first
// 0.5 to 1.5.
Color sea(Vec3 at) {
  constexpr float high = 0.05f, wide = 1.5f;  // of a wave's place
  const float row = std::floor(at.z / high), x = at.x / wide + chance(static_cast<int>(row), 0);
  const int i = static_cast<int>(std::floor(x)), j = static_cast<int>(row);
  const bool isWave = chance(i, j) < 0.055f && (x - std::floor(x)) * wide < between(0.5f, 1.5f, j, i);
  return isWave ? hex(0x244A6A) : hex(0x16304A);
}

void addCell(Landscape& place, int x, int y) {
  const float rowHeight = std::sqrt(0.75f);
  // Every second row is half a cell over, and rows lie 0.866 apart, as six-sided cells one wide
  // do. Cell 11 of row 7 comes to 0, 0, and cell 11 of row 8 to -0.5, 0.866; z then runs against
  // y.
  const Vec2 at(static_cast<float>(x) - (y % 2 ? 11.0f : 11.5f), static_cast<float>(y - 7) * rowHeight);
  Site site{place, {at.x, between(-0.05f, 0.05f, x, y), middle - at.y}};
  const float height = hills(at * 0.23f + Vec2(7, 2)) / 5, frost = hills(at * 0.35f + Vec2(31, 12)) / 5;

  Color color = mix(hex(0x6A5D52), hex(0x7C8694), smoothStep(0.30f, 0.62f, frost));
  if (height > 0.55f) color = mix(color, hex(0xAEBBCB), 0.75f);
  if (height < 0.30f) color = hex(0x4A5450);
  color = shade(color, between(0.9f, 1.1f, x + 5, y));
  site.round({0, -0.45f, 0}, {1.15f, 0.8f, 1.15f}, shade(color, 0.7f)).corners = 6;
  site.round({0, -0.02f, 0}, {1.144f, 0.07f, 1.144f}, color, 0.93f).corners = 6;

  const float kind = chance(x * 3, y * 7);
  // Low cells get pines whatever `kind` is, those up to 0.5 only where it is under 0.16. Above
  // 0.56, or with `kind` over 0.9, there is a rock; a height of 0.52 with a `kind` of 0.5 stays
  // bare.
  if (height < 0.34f || (kind < 0.16f && height < 0.5f)) {
    for (int i = 0; i < 4; ++i) {
      const Vec3 beside(between(-0.3f, 0.3f, i, x + y), 0, between(-0.3f, 0.3f, i + 9, x * y));
      addPine(place.things, site.middle + beside, between(0.34f, 0.44f, i, x), i + x, height > 0.45f);
    }
  } else if (height > 0.56f || kind > 0.9f) {
    addRock(place.things, site.middle, between(0.42f, 0.72f, x, y + 4), x * 17 + y,
            height > 0.5f ? hex(0xB4C0CE) : hex(0x6B6A74));
  }
}

Landscape lands() {
  Landscape place;
  place.height = [](Vec2) { return -0.8f; };
  place.soil = sea;
  place.toSun = {-0.75f, 0.55f, 0.45f};
  place.sunlight = {1.5f, 1.08f, 0.80f};
  place.thickness = 0;
  place.exposure = 0.72f;
  // Looks down from 95 above, off the exact vertical by 0.01.
  place.eye = {0, 95, middle - 0.01f};
  place.target = {0, 0, middle};
  place.view = 14.015f;  // a cell is as wide as the map's outlines have it
  const auto& rows = HexOutline::mapDef();
  for (size_t y = 0; y < rows.size(); ++y)
    for (size_t x = 0; x < rows[y].size(); ++x)
      if (rows[y][x]) addCell(place, static_cast<int>(x), static_cast<int>(y));
  return place;
}

}  // namespace

std::vector<Ground> nationGrounds() { return {{"UI/BG/nation_lands", lands(), 1280, 852}}; }
