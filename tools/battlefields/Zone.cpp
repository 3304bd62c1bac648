/*
 * Reads the strongholds of one layout and shapes the land around them. Height depends on the
 * clearance from strongholds and routes, and slope is taken from height, so take must come first:
 * without strongholds, hills would rise everywhere.
 */
#include "Zone.h"

#include "engine/math/noise.h"
#include "engine/text/text.h"

#include <algorithm>

using engine::noise;
using engine::smoothStep;
using engine::Vec2;
using engine::Vec3;

void Zone::take(const engine::Json& table, int layout) {
  for (const engine::Json& row : table.items()) {
    if (row["localID"].as<int>() != layout) continue;
    Stronghold& added = strongholds.emplace_back();
    added.at = Vec2(row["XaxisSet"].asFloat(), row["YaxisSet"].asFloat()) / 100.0f;
    added.kind = row.get("areaFunctionType", 0);
    added.owner = row.get("areaDistriType", 0);
    // Routes name strongholds from 1 and are kept as indices from 0: "3|5" becomes 2 and 4. This
    // needs the layout's rows in the order of those numbers.
    for (const std::string& id : engine::split(row["areaRoute"].asText(), '|'))
      added.routes.push_back(std::stoul(id) - 1);
  }
}

float Zone::clearance(Vec2 at) const {
  constexpr float beside = 0.35f;  // the half width of a route
  float least = 9;
  for (const Stronghold& here : strongholds) {
    const float court = here.kind == 1 ? 0.6f : 0.35f;  // where the ring about it lies
    least = std::min(least, length((at - here.at) * Vec2(1, 1.1f)) - court);
    for (const size_t next : here.routes) {
      const Vec2 way = strongholds[next].at - here.at;
      const float part = std::clamp(dot(at - here.at, way) / dot(way, way), 0.0f, 1.0f);
      least = std::min(least, length(at - here.at - way * part) + beside);
    }
  }
  return least;
}

float Zone::height(Vec2 at) const {
  const auto pattern = [](Vec2 p) {
    return noise(p) * 0.5f + noise(p * 2.1f + Vec2(7, 3)) * 0.25f + noise(p * 4.3f + Vec2(1, 9)) * 0.125f;
  };
  const Vec2 mirrored(at.x, -at.y);
  const float free = clearance(at);
  // Below a clearance of 0.35 the land is exactly 0 high. Small unevenness is complete at 0.9, and
  // hills at 2; at 1.35 they have half their height.
  return (pattern(mirrored * 0.45f + chance) * hills - valley) * smoothStep(0.7f, 2.0f, free) +
         pattern(mirrored * 1.2f) * 0.12f * smoothStep(0.35f, 0.9f, free);
}

Vec3 Zone::slope(Vec2 at) const {
  // Comparing heights 0.9 apart smooths out small bumps. Level land gives (0, 1, 0).
  constexpr float aside = 0.45f;
  const float x = height(at - Vec2(aside, 0)) - height(at + Vec2(aside, 0));
  const float z = height(at - Vec2(0, aside)) - height(at + Vec2(0, aside));
  return normalize(Vec3(x, 2 * aside, z));
}
