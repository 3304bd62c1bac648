// What a camera shows, and where on the display. Also what both ways of drawing, flat and in space, share.
#pragma once

#include "engine/math/vector.h"

#include <cstdint>

namespace engine {

struct View {
  Mat4 view{1};  // world to camera: see engine/math/projection.h
  Mat4 projection{1};
  Rect viewport;                         // in pixels, from the lower left corner
  Rect limit{-1e5f, -1e5f, 2e5f, 2e5f};  // in pixels, too: what lies outside stays as it is
  uint32_t layers = ~0u;                 // one bit for each layer that is drawn
  // Within the viewport and the limit, before the surfaces are drawn.
  bool clearsColor = false;
  bool clearsDepth = true;
  Color background{0, 0, 0, 1};
};

enum class Blend { none, alpha, add, multiply };

// What has been drawn since the frame began. Counted without a graphics card, too.
struct DrawCount {
  int calls = 0;
  int triangles = 0;
  int uploads = 0;
  size_t uploadedBytes = 0;
};
DrawCount& drawCount();  // Display::clear starts it anew

}  // namespace engine
