// Flat geometry as widgets and text make it: four corners a quad, ready for the graphics card.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/math/vector.h"

namespace engine {

struct FlatVertex {
  Vec2 position;
  Vec2 uv;         // (0, 0) is the lower left corner of the texture
  uint32_t color;  // bytes r, g, b, a from the lowest on
};

inline uint32_t packColor(Color color) {
  auto byte = [](float part) { return static_cast<uint32_t>(glm::clamp(part, 0.0f, 1.0f) * 255 + 0.5f); };
  return byte(color.r) | byte(color.g) << 8 | byte(color.b) << 16 | byte(color.a) << 24;
}

enum class Blend : uint8_t { alpha, additive, opaque };

// Corners run from the lower left one: up, right, down.
class Quads {
 public:
  std::vector<FlatVertex> vertices;

  void add(Rect place, Rect uv, uint32_t color) { add(place, uv, color, color); }
  void add(Rect place, Rect uv, uint32_t bottom, uint32_t top) {
    vertices.push_back({{place.x, place.y}, {uv.x, uv.y}, bottom});
    vertices.push_back({{place.x, place.top()}, {uv.x, uv.top()}, top});
    vertices.push_back({{place.right(), place.top()}, {uv.right(), uv.top()}, top});
    vertices.push_back({{place.right(), place.y}, {uv.right(), uv.y}, bottom});
  }
  size_t count() const { return vertices.size() / 4; }
};

}  // namespace engine
