#include "battle/flow/land/Land.h"

#include "engine/math/noise.h"

#include <algorithm>
#include <cmath>

using engine::chance;

engine::Vec3 Land::middle() const {
  return {static_cast<float>(width() - 1) / 2, 0, static_cast<float>(height() - 1) / 2};
}

float Land::beyond(int x, int y) const {
  return static_cast<float>(std::max({0, -x, x - width() + 1, -y, y - height() + 1}));
}

char Land::at(int x, int y) const {
  const auto row = static_cast<size_t>(std::clamp(y, 0, height() - 1));
  const char edge = rows[row][static_cast<size_t>(std::clamp(x, 0, width() - 1))];
  if (isInside(x, y)) return edge;
  if (edge == water || edge == ford) return water;  // rivers run on
  const float h = chance(x * 7 + 3, y * 5 + 1);
  if (beyond(x, y) > 5) return h < 0.3f ? cliff : high;  // only shapes in the haze
  return h < 0.22f ? cliff : h < 0.43f ? woods : h < 0.52f ? ruins : h < 0.80f ? high : plain;
}

// Steps of less than 0.1 are walked, others jumped. Past the edge the land stays low, so that it hides no
// unit, whichever way the camera turns.
float Land::top(int x, int y) const {
  const float rise = isInside(x, y) ? 0 : 0.14f * std::floor((beyond(x, y) - 0.5f) * chance(x + 40, y));
  switch (at(x, y)) {
    case high:
      return 0.42f + rise;
    case cliff:
      return 0.10f + rise;
    case ford:
      return -0.09f;
    case water:
      return -0.16f;
    default:
      return rise;
  }
}
