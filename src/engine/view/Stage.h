// Draws every frame: first the windows into space that screens hold, then the screen, camera by camera, what
// stands in space before the panels. What has not changed since the last frame is not drawn again.
#pragma once

#include "engine/core/Event.h"
#include "engine/draw/Display.h"
#include "engine/draw/Renderer.h"

namespace engine {

class Camera;
class Canvas;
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
  // What a camera sees.
  struct Sight {
    View view;
    std::vector<Surface> surfaces;
    std::vector<Canvas*> panels;
  };
  void drawFrame();
  void drawWindow(Viewport& window);
  static Sight ground(Vec2 size, Color color);
  std::vector<Sight> lookAround() const;  // on the screen
  Sight look(const Camera& camera, Rect place, const Object* subtree) const;
  std::vector<Rect> findChanges(const std::vector<Sight>& sights, Changes& changes, Vec2 size);
  void draw(const std::vector<Sight>& sights, const std::vector<Rect>& places);

  Display* display_ = nullptr;
  Renderer renderer_;
  std::vector<Ref<Panel>> panels_;
};

}  // namespace engine
