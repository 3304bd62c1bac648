/*
 * Gives the land its weather and its haze, on top of the rays that ShapeLight casts. Light that
 * has been received passes through hazed(), which mixes it with the colour of horizon() the
 * further a point lies outside the map. The sky mesh takes its colours from the same horizon(), so
 * land and sky meet without an edge.
 */
#include "battle/flow/land/landLight.h"

#include "engine/math/noise.h"

#include <algorithm>
#include <cmath>

using namespace engine;

namespace {

const Weather dusk{.sunWay = normalize(Vec3(-0.67f, 0.62f, 0.36f)),
                   .sunColor{1.28f, 0.92f, 0.66f},
                   .rimWay = normalize(Vec3(0.95f, 0.35f, 0.44f)),
                   .rimColor{0.10f, 0.18f, 0.30f},
                   .skyLow{0.12f, 0.14f, 0.22f},
                   .skyHigh{0.24f, 0.33f, 0.52f}};

// Over ash the sun goes down.
Weather weatherOf(const Land& land) {
  Weather weather = dusk;
  if (land.ground == "ash") weather.sunColor = {1.55f, 0.86f, 0.48f};
  return weather;
}

Vec3 blend(Vec3 from, Vec3 to, float t) { return from + (to - from) * t; }

}  // namespace

// Only a reference to the land is kept, so the land must outlive this light.
LandLight::LandLight(const Land& land, const ShapeTree& tree, const std::vector<Flame>& flames)
    : ShapeLight(weatherOf(land), tree, flames), land_(land) {}

// Cameras stay over the map, so what is far from it is far from them.
Color LandLight::hazed(Vec3 light, Vec3 at) const {
  const Vec3 way = at - land_.middle();
  const Vec2 past(std::max(0.0f, std::abs(way.x) - static_cast<float>(land_.width()) / 2),
                  std::max(0.0f, std::abs(way.z) - static_cast<float>(land_.height()) / 2));
  // The distance is zero over the map. A first veil of 0.22 is complete 0.3 tiles out, and the
  // rest at 6.4, before the rim of 7 ends.
  const float far = length(past), whole = static_cast<float>(Land::rim) - 0.6f;
  const float much = 0.22f * smoothStep(0, 0.3f, far) + 0.78f * smoothStep(0, whole, far);
  return mix(shown(light), shown(horizon({way.x, 0, way.z})), much);
}

Vec3 horizon(Vec3 way) {
  // The lower bound keeps a zero direction from dividing by zero.
  const float turn = std::atan2(way.x, way.z), high = way.y / std::max(0.01f, length(way));
  const float glow = std::exp(-std::pow((turn - 1.15f) / 0.40f, 2.0f));
  const Vec3 slate =
      blend({0.035f, 0.046f, 0.078f}, {0.012f, 0.018f, 0.034f}, smoothStep(-0.05f, 0.5f, high));
  const float cloud = noise(Vec2(turn * 6, high * 14)) * 0.6f + noise(Vec2(turn * 15, high * 30)) * 0.3f;
  return slate * (0.75f + 0.6f * cloud) +
         Vec3(0.27f, 0.085f, 0.030f) * glow * (0.7f + 0.5f * cloud) * (1 - smoothStep(0.0f, 0.45f, high));
}
