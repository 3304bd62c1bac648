// Draws the surfaces of a scene for one camera: sorts them by queue and distance, leaves out what the camera
// cannot see, and joins what may go out in one draw call.
#pragma once

#include "engine/draw/Changes.h"
#include "engine/draw/Joiner.h"
#include "engine/draw/View.h"

#include <span>
#include <vector>

namespace engine {

struct Queues {
  int from = 0, to = INT32_MAX;
};

class Renderer {
 public:
  void beginFrame() { joiner_.beginFrame(); }  // only what stands still from one to the next is joined
  // What it is about to draw.
  void tell(const View& view, std::span<const Surface> surfaces, Queues queues, Changes& changes);
  void draw(const View& view, std::span<const Surface> surfaces, Queues queues = {});

 private:
  struct Entry {
    const Surface* surface;
    const Joiner::Piece* piece;  // when it is joined
    int batch;                   // below 2500, joined ones stay together, behind the others
    float depth;
  };
  static bool shows(const View& view, const Surface& surface, Queues queues);
  void join();

  Joiner joiner_;
  std::vector<Entry> order_;  // kept for their memory
  std::vector<Surface> drawn_;
};

}  // namespace engine
