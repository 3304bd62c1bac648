// Draws every frame: camera by camera, first what stands in space, then the panels.
#pragma once

#include "engine/core/Event.h"
#include "engine/draw/Display.h"
#include "engine/draw/Renderer.h"

namespace engine {

class Stage : public Tracked {
 public:
  Stage();
  ~Stage() override = default;

  // What is drawn on; null: all is laid out and nothing is seen. It must outlive the engine.
  void showOn(Display* display) { display_ = display; }

 private:
  void draw();

  Display* display_ = nullptr;
  Renderer renderer_;
  std::vector<Surface> surfaces_;
};

}  // namespace engine
