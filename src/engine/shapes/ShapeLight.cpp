/*
 * Works out the light at a point of a surface by asking a ShapeTree what stands in the way. rays()
 * prepares the directions once, and received() uses them for every point: it adds the sky and
 * nearby faces, the sun, the rim light and the flames. The tree and the flames are held by
 * reference and must outlive the ShapeLight, while the weather is copied.
 */
#include "engine/shapes/ShapeLight.h"

#include "engine/math/noise.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

constexpr float goldenAngle = 2.3999632f;  // spreads points evenly

// Two directions along the face.
std::pair<Vec3, Vec3> along(Vec3 normal) {
  // The helper axis changes when the normal is nearly upright, as a cross product with a parallel
  // vector would be zero.
  const Vec3 side = normalize(cross(normal, std::abs(normal.y) < 0.9f ? Vec3(0, 1, 0) : Vec3(1, 0, 0)));
  return {side, cross(side, normal)};
}

}  // namespace

// The same at every point: no noise, so few are enough.
ShapeLight::Rays ShapeLight::rays(int suns, int domes) const {
  // received() divides by the number of rays, so both counts must be at least 1.
  Rays made;
  const auto [side, up] = along(weather_.sunWay);
  for (int i = 0; i < suns; ++i) {
    const float turn = static_cast<float>(i) * goldenAngle;
    // The root spreads the rays evenly over a disc; without it they would crowd at the centre.
    const float far = 0.07f * std::sqrt((static_cast<float>(i) + 0.5f) / static_cast<float>(suns));
    made.sun.push_back(normalize(weather_.sunWay + (side * std::cos(turn) + up * std::sin(turn)) * far));
  }
  for (int i = 0; i < domes; ++i) {  // about +y, as light counts on a flat face
    const float turn = static_cast<float>(i) * goldenAngle;
    // Gives a direction of length 1, since z and 1 - z add up to 1. Steep rays are more frequent
    // in proportion to their weight on the face, so thrownBack() can take a plain average.
    const float z = (static_cast<float>(i) + 0.5f) / static_cast<float>(domes), wide = std::sqrt(z);
    made.dome.push_back({wide * std::cos(turn), std::sqrt(1 - z), wide * std::sin(turn)});
  }
  return made;
}

Vec3 ShapeLight::skyLight(Vec3 way) const {
  // Halfway between both colours at way.y = 0.3.
  return weather_.skyLow + (weather_.skyHigh - weather_.skyLow) * smoothStep(-0.2f, 0.8f, way.y);
}

Vec3 ShapeLight::received(const Rays& rays, Vec3 at, Vec3 normal) const {
  // Lifted off the face, so that rays do not meet the face they start from.
  at += normal * 0.003f;
  Vec3 light = thrownBack(rays, at, normal);
  if (const float facing = dot(normal, weather_.sunWay); facing > 0) {
    const auto free = std::count_if(rays.sun.begin(), rays.sun.end(),
                                    [&](Vec3 way) { return tree_.isFree(at, way, weather_.shadowLength); });
    light += weather_.sunColor * (facing * static_cast<float>(free) / static_cast<float>(rays.sun.size()));
  }
  if (const float facing = dot(normal, weather_.rimWay);
      weather_.rimColor != Vec3(0) && facing > 0 && tree_.isFree(at, weather_.rimWay, 4))
    light += weather_.rimColor * facing;
  for (const Flame& flame : flames_) {
    const Vec3 way = flame.at - at;
    const float far = length(way), facing = dot(way, normal) / far;
    // At a flame's own place facing is NaN and fails this check. The 0.02 below keeps the light
    // finite close to a flame.
    if (far < 3 && facing > 0 && tree_.isFree(at, way / far, far))
      light += flame.color * (facing / (far * far + 0.02f));
  }
  return light;
}

// The sky's light, and from what stands near some of the light that falls on it.
Vec3 ShapeLight::thrownBack(const Rays& rays, Vec3 at, Vec3 normal) const {
  const auto [side, other] = along(normal);
  Vec3 sum(0);
  for (const Vec3& way : rays.dome) {
    const Vec3 to = side * way.x + normal * way.y + other * way.z;
    // A near face hides the sky and gives back its colour times half the light it gets. That light
    // is estimated without shadows or further bounces.
    if (const Face* near = tree_.nearest(at, to, 1.6f))
      sum += near->color * (weather_.sunColor * (0.5f * std::max(0.0f, dot(near->normal, weather_.sunWay))) +
                            skyLight(near->normal) * 0.5f);
    else
      sum += skyLight(to);
  }
  return sum / static_cast<float>(rays.dome.size());
}

}  // namespace engine
