// Solids put together from simple parts: boxes and columns with tapered ends and bevelled edges.
//
// A shape is a list of triangles, each with a colour of its own. Whoever makes one lights it and turns it
// into meshes; see ShapeTree for what stands in the light.
#pragma once

#include "engine/math/vector.h"

#include <cstdint>
#include <vector>

namespace engine {

struct Face {
  Vec3 a, b, c;  // clockwise from the front
  Vec3 normal, color;
  float glow = 0;  // above 0: shines by itself
};
using Shape = std::vector<Face>;

struct Part {
  Vec3 at;  // its middle
  Vec3 angles;
  Vec3 size{1};
  Vec2 top{1, 1};  // how wide the upper end is, in parts of the lower one
  Vec3 color;
  float bevel = 0.18f;  // in parts of the smallest side; 0 is plain
  float glow = 0;
  int sides = 4;                              // 4: a box; more: a column
  float cut = 0;                              // of a box: how far its upright edges are cut off
  Vec2 lean{0, 0};                            // how far the upper end stands aside
  bool standsOpen = false, hasNoLid = false;  // nobody sees it from below, or its end
};
void add(Shape& shape, const Part& part);

// Light is reckoned in linear colours, and shown with its highlights rolled off.
Vec3 linear(uint32_t hex);
Color shown(Vec3 light);

}  // namespace engine
