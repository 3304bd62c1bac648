/*
 * Turns a Part into triangles and converts colours to and from linear light. add() places an
 * outline at two or three heights, joins neighbouring rings with two triangles for each side, and
 * closes the ends. Each triangle goes through addTriangle(), which settles its winding and normal,
 * so the loops need not care about the order of corners.
 */
#include "engine/shapes/Shape.h"

#include "engine/math/angles.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

using Ring = std::vector<Vec3>;

std::vector<Vec2> outline(const Part& part, Vec2 half) {
  std::vector<Vec2> corners;
  if (part.sides > 4) {
    for (int i = 0; i < part.sides; ++i) {
      // Half a step aside, so that a flat side and not a corner faces +x.
      const float way = (static_cast<float>(i) + 0.5f) * 6.2831853f / static_cast<float>(part.sides);
      corners.push_back(Vec2(std::cos(way), std::sin(way)) * half);
    }
    return corners;
  }
  // Limited so that the cuts from both ends of a side cannot meet.
  const float cut = std::min(part.cut, 0.8f * std::min(half.x, half.y));
  for (const Vec2& to : {Vec2(1, 1), Vec2(-1, 1), Vec2(-1, -1), Vec2(1, -1)}) {
    // Keeps the corners in order round the outline: with half 1 by 1 and a cut of 0.2 they run (1,
    // 0.8), (0.8, 1), (-0.8, 1), (-1, 0.8) and so on.
    const Vec2 first = to.x * to.y < 0 ? Vec2(cut, 0) : Vec2(0, cut);
    corners.push_back(to * (half - first));
    if (cut > 0) corners.push_back(to * (half - Vec2(first.y, first.x)));
  }
  return corners;
}

Ring ring(const Part& part, Quat turn, float height, float inset) {
  const Vec2 scale = Vec2(1) + (part.top - Vec2(1)) * height;
  // The inset is taken off at both ends, hence twice.
  const Vec2 half = (Vec2(part.size.x, part.size.z) * scale - Vec2(2 * inset)) * 0.5f;
  Ring placed;
  for (const Vec2& at : outline(part, half)) {
    const Vec2 aside = at + part.lean * height;
    placed.push_back(part.at + turn * Vec3(aside.x, (height - 0.5f) * part.size.y, aside.y));
  }
  return placed;
}

void addTriangle(Shape& shape, const Part& part, Vec3 a, Vec3 b, Vec3 c) {
  Vec3 out = cross(b - a, c - a);
  // Drops triangles without area, such as those at an end that tapers to a point.
  if (length(out) < 1e-9f) return;
  out = normalize(out);
  // The front is the side away from the part's middle, so part.at has to lie within the solid.
  if (dot(out, (a + b + c) / 3.0f - part.at) < 0) {
    std::swap(b, c);
    out = -out;
  }
  shape.push_back({a, b, c, out, part.color, part.glow});
}

}  // namespace

// Rings of corners, joined from the bottom up, and closed.
void add(Shape& shape, const Part& part) {
  const Quat turn = fromAngles(part.angles);
  const float edge = part.bevel * std::min({part.size.x, part.size.y, part.size.z});
  std::vector<Ring> rings{ring(part, turn, 0, 0)};
  // The walls end here and the bevel begins. For a size of 1 by 2 by 1 and a bevel of 0.18, edge
  // is 0.18 and this ring lies at height 0.91.
  if (part.bevel > 0) rings.push_back(ring(part, turn, 1 - edge / part.size.y, 0));
  rings.push_back(ring(part, turn, 1, edge));

  const size_t n = rings[0].size();
  for (size_t i = 1; i < rings.size(); ++i)
    for (size_t k = 0; k < n; ++k) {
      const Ring &low = rings[i - 1], &high = rings[i];
      addTriangle(shape, part, low[k], high[k], high[(k + 1) % n]);
      addTriangle(shape, part, low[k], high[(k + 1) % n], low[(k + 1) % n]);
    }
  // A fan from corner 0, which fills the end because the outline is convex.
  for (size_t k = 2; k < n; ++k) {
    if (!part.hasNoLid) addTriangle(shape, part, rings.back()[0], rings.back()[k - 1], rings.back()[k]);
    if (!part.standsOpen) addTriangle(shape, part, rings[0][0], rings[0][k - 1], rings[0][k]);
  }
}

Vec3 linear(uint32_t hex) {
  const auto channel = [hex](int shift) {
    return std::pow(static_cast<float>(hex >> shift & 255) / 255, 2.2f);
  };
  return {channel(16), channel(8), channel(0)};
}

Color shown(Vec3 light) {
  const auto channel = [](float x) {
    x *= 0.84f;
    // For strong light the curve nears 2.51 / 2.43, a little above 1, so the clamp is needed. The
    // power after it is the inverse of the one in linear().
    const float y = x * (2.51f * x + 0.03f) / (x * (2.43f * x + 0.59f) + 0.14f);
    return std::pow(std::clamp(y, 0.0f, 1.0f), 1 / 2.2f);
  };
  return {channel(light.x), channel(light.y), channel(light.z), 1};
}

}  // namespace engine
