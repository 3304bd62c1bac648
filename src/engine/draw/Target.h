// A picture that is drawn by the graphics card instead of being loaded: what a camera sees of a robot, for
// the screen that shows it.
//
// It is drawn during a frame, before the widgets that show it. Where it is not drawn on, it is transparent.
#pragma once

#include "engine/draw/Texture.h"
#include "engine/draw/View.h"

#include <functional>
#include <memory>
#include <vector>

namespace engine {

class Target {
 public:
  Target();
  ~Target();

  const TexturePtr& texture() const { return texture_; }

  // What `draw` draws becomes the picture. Only what has changed since the last one is drawn; `draw` is
  // called as often as that takes. Returns the places that are different now.
  std::vector<Rect> show(int width, int height, const std::function<void()>& draw);

 private:
  struct OnCard;

  TexturePtr texture_;
  std::unique_ptr<OnCard> onCard_;
};

}  // namespace engine
