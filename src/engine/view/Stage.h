// Draws every frame: first the windows into space that screens hold, then the screen, camera by camera, what
// stands in space before the panels. What has not changed since the last frame is not drawn again.
#pragma once

#include "engine/core/Event.h"
#include "engine/draw/Display.h"
#include "engine/draw/Renderer.h"

namespace engine {

class Camera;
class Object;
class Panel;
class Viewport;

class Stage : public Tracked {
 public:
  Stage();
  ~Stage() override = default;

  // What is drawn on; null: all is laid out and nothing is seen. It must outlive the engine.
  void showOn(Display* display) { display_ = display; }
  bool rests = false;  // nobody looks: no frame is drawn

 private:
  void drawFrame();
  void drawWindow(Viewport& window);
  void drawThrough(const Camera& camera, Rect place, const Object* subtree);

  Display* display_ = nullptr;
  Renderer renderer_;
  std::vector<Surface> surfaces_;
  std::vector<Ref<Panel>> panels_;
};

}  // namespace engine
