// A picture that is drawn by the graphics card instead of being loaded: what a camera sees of a robot, for
// the screen that shows it.
//
// It is drawn during a frame, before the widgets that show it. Where it is not drawn on, it is transparent.
#pragma once

#include "engine/draw/Changes.h"
#include "engine/draw/Texture.h"

#include <memory>

namespace engine {

class Target {
 public:
  Target();
  ~Target();

  const TexturePtr& texture() const { return texture_; }

  // What is drawn between the two goes onto the picture. One of another size begins empty.
  void begin(int width, int height);
  void end() { end({Rect(0, 0, texture_->width(), texture_->height())}); }
  void end(const std::vector<Rect>& places);  // which have been drawn

  Changes changes;  // from one picture to the next

 private:
  struct OnCard;

  TexturePtr texture_;
  std::unique_ptr<OnCard> onCard_;
};

}  // namespace engine
