// Draws the surfaces of a scene for one camera: sorts them by queue and distance, leaves out what the camera
// cannot see.
#pragma once

#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/View.h"

#include <span>
#include <vector>

namespace engine {

struct Surface {
  Mesh* mesh = nullptr;
  const Material* material = nullptr;
  Mat4 transform{1};  // from the mesh to the world
  int layer = 0;
  float alpha = 1;
  size_t part = Mesh::allParts;
};

struct Queues {
  int from = 0, to = INT32_MAX;
};

class Renderer {
 public:
  void draw(const View& view, std::span<const Surface> surfaces, Queues queues = {});

 private:
  struct Entry {
    const Surface* surface;
    float depth;
  };
  std::vector<Entry> order_;  // kept for its memory
};

}  // namespace engine
