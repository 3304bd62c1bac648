// Gathers lit shapes into one mesh. All of a shape lies at one point of the texture, and its colours are at
// its corners.
#pragma once

#include "engine/draw/Mesh.h"
#include "engine/shapes/Shape.h"

namespace engine {

class ShapeMesh {
 public:
  std::vector<Vec3> points;
  std::vector<Vec2> uvs;
  std::vector<Color> colors;
  std::vector<uint32_t> triangles;

  // `look` tells a corner's colour: it gets the face, the corner, and a point a little further in, where no
  // neighbour throws its shadow.
  using Look = std::function<Color(const Face& face, Vec3 corner, Vec3 inward)>;
  void add(const Shape& shape, Vec2 uv, const Look& look);
  MeshPtr finish();
};

}  // namespace engine
