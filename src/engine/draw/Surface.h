// One thing to draw in space: a mesh, or a part of it, with a material at a place.
#pragma once

#include "engine/draw/Mesh.h"

namespace engine {

struct Surface {
  Mesh* mesh = nullptr;
  const Material* material = nullptr;
  Mat4 transform{1};  // from the mesh to the world
  int layer = 0;
  float alpha = 1;
  size_t part = Mesh::allParts;
};

}  // namespace engine
