/*
 * Lays a net of facets over the zone, plants it with pines and rocks, and bakes the evening light
 * into a picture and a mesh that fit each other. The constructor does the laying and planting,
 * then gathers facets, woods and buildings into one shape that light is traced against. Buildings
 * are there for their effect on the light and do not become part of the ground's mesh. The picture
 * and the mesh both find a facet by its index, row after row, and both split it along the same
 * diagonal, so these must change together.
 */
#include "Ground.h"

#include "engine/core/inParallel.h"
#include "engine/math/noise.h"
#include "engine/shapes/nature.h"

#include <algorithm>
#include <cmath>

using namespace engine;

namespace {

constexpr int fine = 16;      // texels along a facet
constexpr int whiteRows = 4;  // above the ground's picture, for what has its colours at its corners

// The lines of the net along one side of the land.
struct Axis {
  int inner;     // steps of the same length, about the middle
  float middle;  // in the world
  static constexpr int outer = 11;
  static constexpr float step = 0.27f, growth = 1.24f;

  int count() const { return inner + 2 * outer; }
  float at(float line) const {
    const float half = static_cast<float>(inner) / 2, from = line - half - outer;
    const float past = std::max(0.0f, std::abs(from) - half);
    // The second term is the sum of the growing steps in closed form, so it also works between two
    // lines, which the shifted corners need. One line past the even part it gives 1.24.
    const float far = std::min(std::abs(from), half) + growth * (std::pow(growth, past) - 1) / (growth - 1);
    return middle + std::copysign(far, from) * step;
  }
};
constexpr Axis across{80, 0}, along{56, 0.5f};

// 102 by 78 facets of 16 texels, and the white rows, make 1632 by 1252.
Vec2 textureSize() { return {across.count() * fine, along.count() * fine + whiteRows}; }

}  // namespace

const Weather evening{.sunWay = normalize(Vec3(-0.75f, 0.46f, 0.3f)),
                      .sunColor{1.7f, 1.05f, 0.68f},
                      .skyLow{0.12f, 0.13f, 0.2f},
                      .skyHigh{0.26f, 0.36f, 0.58f},
                      .shadowLength = 14};

// Through the haze that lies over all of it.
Color seen(Vec3 light) {
  constexpr float hidden = 0.135f;
  return shown((light * (1 - hidden) + Vec3(0.10f, 0.09f, 0.12f) * hidden) * 1.095f);
}

Ground::Ground(const Zone& zone, const Shape& buildings) : zone_(zone) {
  layFacets();
  addWoods();
  all_ = things_;
  all_.insert(all_.end(), buildings.begin(), buildings.end());
  // Both triangles start at corner 0 and share the diagonal to corner 2; each has its own normal.
  for (const Facets& each : facets_)
    for (const int k : {0, 1})
      all_.push_back(
          {each.corners[0], each.corners[k + 1], each.corners[k + 2], each.normals[k], each.color});

  // Bases shine in their colours, and where nobody holds a stronghold, something burns.
  for (const Stronghold& each : zone.strongholds) {
    const Vec3 foot(each.at.x, 0, each.at.y);
    if (each.owner == 0) flames_.push_back({foot + Vec3(0.7f, 0.7f, -0.8f), Vec3(1, 0.45f, 0.1f)});
    if (each.kind == 1)
      flames_.push_back({foot + Vec3(0, 1.9f, -0.6f),
                         each.owner == 1 ? Vec3(1, 0.25f, 0.1f) * 1.6f : Vec3(0.1f, 0.45f, 1) * 1.8f});
  }
}

void Ground::layFacets() {
  // Neighbouring facets work out their shared corners separately, so the result may depend on i
  // and j alone. A corner moves by at most 0.2 of a line, which keeps neighbours from crossing.
  const auto corner = [this](int i, int j) {
    const Vec2 moved = (Vec2(chance(i, -j), chance(-j, i)) - Vec2(0.5f)) * 0.4f;
    const Vec2 at(across.at(static_cast<float>(i) + moved.x), along.at(static_cast<float>(j) + moved.y));
    const float high = zone_.height(at);
    // Raising everything deeper to -0.1 makes the water's flat surface.
    return Vec3(at.x, zone_.isWet ? std::max(high, -0.1f) : high, at.y);
  };
  for (int j = 0; j < along.count(); ++j)
    for (int i = 0; i < across.count(); ++i) {
      Facets& made = facets_.emplace_back(
          Facets{{corner(i, j), corner(i, j + 1), corner(i + 1, j + 1), corner(i + 1, j)}, {}, {}, false});
      const auto& [a, b, c, d] = made.corners;
      const Vec3 middle = (a + c) / 2.0f;
      // They are lit as if they lay a little more like the hill that they are part of.
      const Vec3 slope = zone_.slope({middle.x, middle.z});
      made.normals[0] = normalize(normalize(cross(b - a, c - a)) + slope);
      made.normals[1] = normalize(normalize(cross(c - a, d - a)) + slope);
      // All four corners must lie on the water's level, with a little room for rounding; a facet
      // that touches the bank stays soil.
      made.isWater = zone_.isWet && std::max({a.y, b.y, c.y, d.y}) < -0.09f;
      made.color = made.isWater ? linear(0x2C5F80) : vary(soil(middle), chance(i, -j), 0.2f);
    }
}

Vec3 Ground::soil(Vec3 at) const {
  const auto blend = [](Vec3 from, Vec3 to, float t) { return from + (to - from) * t; };
  // Noise chooses between two soils in patches, then height blends in a paler colour. In a wet
  // zone, a place 1.1 high is halfway there.
  const float kind = noise(Vec2(at.x * 0.5f + 40, -at.z * 0.5f)) * 0.5f +
                     noise(Vec2(at.x * 1.05f + 91, -at.z * 1.05f + 3)) * 0.25f + 0.06f;
  if (zone_.isWet)
    return blend(blend(linear(0x6A6250), linear(0x4E5A48), smoothStep(0.3f, 0.6f, kind)), linear(0x8A8F92),
                 smoothStep(0.8f, 1.4f, at.y));
  return blend(blend(linear(0x5C5A58), linear(0x6E6259), smoothStep(0.3f, 0.6f, kind)), linear(0xB4BECB),
               smoothStep(0.85f, 1.5f, at.y));
}

void Ground::addWoods() {
  // These are 150 attempts, and places near routes, strongholds or water are dropped. The second
  // argument of chance separates the draws for one attempt; using one twice would tie two
  // properties together.
  for (int i = 0; i < 150; ++i) {
    const Vec2 at((chance(i, 1) - 0.5f) * 22, (0.5f - chance(i, 2)) * 14);
    const float high = zone_.height(at);
    if (zone_.clearance(at) < 1 || (zone_.isWet && high < 0)) continue;
    // Sunk a little, so that no gap shows beneath it on uneven facets.
    const Vec3 foot(at.x, high - 0.03f, at.y);
    if (chance(i, 3) < 0.7f)
      addPine(things_, foot, 0.42f + chance(i, 4) * 0.25f, i, high > 0.9f);
    else
      addRock(things_, foot, 0.35f + chance(i, 5) * 0.4f, i, 0x6B6A74);
  }
}

Color Ground::hazed(Vec3 light, Vec3 at) const {
  const auto past = [](const Axis& axis, float x) {
    return std::max(0.0f, std::abs(x - axis.middle) / Axis::step - static_cast<float>(axis.inner) / 2) *
           Axis::step;
  };
  // Distance is counted from the even part of the net: at x = 16.3 it is 5.5, which is half dark.
  // The net goes on for about 13 beyond that part, so its edge is fully dark.
  const float far = length(Vec2(past(across, at.x), past(along, at.z)));
  constexpr Color dark{16 / 255.0f, 21 / 255.0f, 30 / 255.0f, 1};  // the camera's ground
  return mix(seen(light), dark, smoothStep(0, 11, far));
}

Color Ground::colorAt(const Facets& facets, Vec2 within, const ShapeLight& light,
                      const ShapeLight::Rays& rays) const {
  const auto& [a, b, c, d] = facets.corners;
  const auto [x, y] = std::pair(within.x, within.y);
  const bool isFirst = y > x;
  // The weights add up to 1 in both triangles. At (0.25, 0.75), the place is a quarter a, half b
  // and a quarter c.
  const Vec3 at = isFirst ? a * (1 - y) + b * (y - x) + c * x : a * (1 - x) + c * y + d * (x - y);
  const Vec3 normal = facets.normals[isFirst ? 0 : 1];
  Vec3 received = light.received(rays, at, normal);
  // What looks away from the eye has a sheen of the sky.
  const float away = 1 - std::max(0.0f, dot(normal, normalize(Vec3(0, 0.72f, -0.69f))));
  received += evening.skyHigh * (std::pow(away, 4.0f) * 0.5f);
  if (facets.isWater) received *= 0.9f + 0.25f * noise(Vec2(at.x * 2.2f, at.z * 6));
  return hazed(facets.color * received, at);
}

Image Ground::texture() const {
  const ShapeTree tree(all_);
  const ShapeLight light(evening, tree, flames_);
  const auto rays = light.rays(12, 24);
  Image image(static_cast<int>(textureSize().x), static_cast<int>(textureSize().y), {1, 1, 1, 1});
  // Each facet writes a block of texels of its own, so the threads need no lock. Facet 103 is the
  // second in the second row, and its block starts at (16, 16).
  inParallel(facets_.size(), [&](size_t k) {
    const int column = static_cast<int>(k) % across.count() * fine;
    const int row = static_cast<int>(k) / across.count() * fine;
    for (int j = 0; j < fine; ++j)
      for (int i = 0; i < fine; ++i)
        image.set(column + i, row + j,
                  colorAt(facets_[k], (Vec2(i, j) + Vec2(0.5f)) / static_cast<float>(fine), light, rays));
  });
  return image;
}

MeshPtr Ground::mesh() const {
  ShapeMesh mesh;
  const auto corners = static_cast<uint32_t>(across.count() + 1);
  for (int j = 0; j <= along.count(); ++j)
    for (int i = 0; i <= across.count(); ++i) {
      const bool isLastColumn = i == across.count(), isLastRow = j == along.count();
      // The last column and row of points have no facet of their own, so they borrow the far
      // corners of the one before.
      const auto k = static_cast<size_t>((j - isLastRow) * across.count() + i - isLastColumn);
      mesh.points.push_back(facets_[k].corners[isLastRow ? isLastColumn ? 2 : 1 : isLastColumn ? 3 : 0]);
      mesh.uvs.push_back(Vec2(i, j) * static_cast<float>(fine) / textureSize());
      mesh.colors.push_back({1, 1, 1, 1});
      const auto first = static_cast<uint32_t>(mesh.points.size() - 1);
      if (!isLastColumn && !isLastRow)
        for (const uint32_t next : {0u, corners, corners + 1, 0u, corners + 1, 1u})
          mesh.triangles.push_back(first + next);
    }
  const ShapeTree tree(all_);
  const ShapeLight light(evening, tree, flames_);
  const auto rays = light.rays(4, 16);
  // Woods carry their light in their corner colours. Their texture coordinate lies amid the white
  // rows, which the facets leave untouched, so the picture does not tint them.
  mesh.add(things_, {0.5f, 1 - 2 / textureSize().y}, [&](const Face& face, Vec3 corner, Vec3 inward) {
    return hazed(face.color * light.received(rays, inward, face.normal), corner);
  });
  return mesh.finish();
}
