#include "battle/flow/land/landLight.h"

#include "engine/math/noise.h"

#include <algorithm>
#include <cmath>

using namespace engine;

namespace {

const Vec3 sunWay = normalize(Vec3(-0.67f, 0.62f, 0.36f)), sunColor{1.28f, 0.92f, 0.66f};
const Vec3 rimWay = normalize(Vec3(0.95f, 0.35f, 0.44f)), rimColor{0.10f, 0.18f, 0.30f};
constexpr float goldenAngle = 2.3999632f;  // spreads points evenly

Vec3 blend(Vec3 from, Vec3 to, float t) { return from + (to - from) * t; }

Vec3 skyLight(Vec3 way) {
  return blend({0.12f, 0.14f, 0.22f}, {0.24f, 0.33f, 0.52f}, smoothStep(-0.2f, 0.8f, way.y));
}

// Two directions along the face.
std::pair<Vec3, Vec3> along(Vec3 normal) {
  const Vec3 side = normalize(cross(normal, std::abs(normal.y) < 0.9f ? Vec3(0, 1, 0) : Vec3(1, 0, 0)));
  return {side, cross(side, normal)};
}

}  // namespace

// The same at every point: no noise, so few are enough.
LandLight::Rays::Rays(int suns, int domes) {
  const auto [side, up] = along(sunWay);
  for (int i = 0; i < suns; ++i) {
    const float turn = static_cast<float>(i) * goldenAngle;
    const float far = 0.07f * std::sqrt((static_cast<float>(i) + 0.5f) / static_cast<float>(suns));
    sun.push_back(normalize(sunWay + (side * std::cos(turn) + up * std::sin(turn)) * far));
  }
  for (int i = 0; i < domes; ++i) {  // about +y, as light counts on a flat face
    const float turn = static_cast<float>(i) * goldenAngle;
    const float z = (static_cast<float>(i) + 0.5f) / static_cast<float>(domes), wide = std::sqrt(z);
    dome.push_back({wide * std::cos(turn), std::sqrt(1 - z), wide * std::sin(turn)});
  }
}

Vec3 LandLight::received(const Rays& rays, Vec3 at, Vec3 normal) const {
  at += normal * 0.003f;
  Vec3 light = thrownBack(rays, at, normal);
  if (const float facing = dot(normal, sunWay); facing > 0) {
    const auto free =
        std::count_if(rays.sun.begin(), rays.sun.end(), [&](Vec3 way) { return tree_.isFree(at, way, 7); });
    light += sunColor * (facing * static_cast<float>(free) / static_cast<float>(rays.sun.size()));
  }
  if (const float facing = dot(normal, rimWay); facing > 0 && tree_.isFree(at, rimWay, 4))
    light += rimColor * facing;
  for (const Flame& flame : flames_) {
    const Vec3 way = flame.at - at;
    const float far = length(way), facing = dot(way, normal) / far;
    if (far < 3 && facing > 0 && tree_.isFree(at, way / far, far))
      light += flame.color * (facing / (far * far + 0.02f));
  }
  return light;
}

// The sky's light, and from what stands near some of the light that falls on it.
Vec3 LandLight::thrownBack(const Rays& rays, Vec3 at, Vec3 normal) const {
  const auto [side, other] = along(normal);
  Vec3 sum(0);
  for (const Vec3& way : rays.dome) {
    const Vec3 to = side * way.x + normal * way.y + other * way.z;
    if (const Face* near = tree_.nearest(at, to, 1.6f))
      sum += near->color *
             (sunColor * (0.5f * std::max(0.0f, dot(near->normal, sunWay))) + skyLight(near->normal) * 0.5f);
    else
      sum += skyLight(to);
  }
  return sum / static_cast<float>(rays.dome.size());
}

// Cameras stay over the map, so what is far from it is far from them.
Color LandLight::hazed(Vec3 light, Vec3 at) const {
  const Vec3 way = at - land_.middle();
  const Vec2 past(std::max(0.0f, std::abs(way.x) - static_cast<float>(land_.width()) / 2),
                  std::max(0.0f, std::abs(way.z) - static_cast<float>(land_.height()) / 2));
  const float far = length(past), whole = static_cast<float>(Land::rim) - 0.6f;
  const float much = 0.22f * smoothStep(0, 0.3f, far) + 0.78f * smoothStep(0, whole, far);
  return mix(shown(light), shown(horizon({way.x, 0, way.z})), much);
}

Vec3 horizon(Vec3 way) {
  const float turn = std::atan2(way.x, way.z), high = way.y / std::max(0.01f, length(way));
  const float glow = std::exp(-std::pow((turn - 1.15f) / 0.40f, 2.0f));
  const Vec3 slate =
      blend({0.035f, 0.046f, 0.078f}, {0.012f, 0.018f, 0.034f}, smoothStep(-0.05f, 0.5f, high));
  const float cloud = noise(Vec2(turn * 6, high * 14)) * 0.6f + noise(Vec2(turn * 15, high * 30)) * 0.3f;
  return slate * (0.75f + 0.6f * cloud) +
         Vec3(0.27f, 0.085f, 0.030f) * glow * (0.7f + 0.5f * cloud) * (1 - smoothStep(0.0f, 0.45f, high));
}
