// The size of what the player looks at, in pixels. The window program and tests set it.
#pragma once

#include "engine/core/Event.h"
#include "engine/math/vector.h"

namespace engine {

class Screen {
 public:
  int width() const { return width_; }
  int height() const { return height_; }
  Vec2 size() const { return {static_cast<float>(width_), static_cast<float>(height_)}; }
  void resize(int width, int height) {
    if (width < 1 || height < 1 || (width == width_ && height == height_)) return;
    width_ = width;
    height_ = height;
    resized.raise();
  }
  Event<> resized;

 private:
  int width_ = 1136, height_ = 640;
};

}  // namespace engine
