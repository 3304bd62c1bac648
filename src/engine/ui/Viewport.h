// A window into space among the widgets: what a camera of its own sees, such as the robot on a screen.
//
// Its camera keeps to the place that the widget has on the screen, so that rays through a touch there meet
// what the player sees. Nothing is drawn while nobody can see it.
#pragma once

#include "engine/draw/Target.h"
#include "engine/ui/Widget.h"

namespace engine {

class Camera;

class Viewport : public Widget {
 public:
  Maybe<Camera> camera;        // none: the nearest one below it
  Maybe<Object> subtree;       // what it shows; none: everything on its camera's layers
  Maybe<Camera> sourceCamera;  // the one that shows the widget itself; none: that of its layer

  static std::vector<Ref<Viewport>> all();  // the active ones

  // For the stage.
  const Camera* look();  // brings the camera to the widget's place; null while nothing is to be seen
  Vec2 pixels() const;   // the size in which it is drawn
  Target& target() { return target_; }

  void onCreated() override { takeCamera(); }
  void onEnabled() override;
  void onDisabled() override;

 protected:
  void draw(std::vector<Quad>& out) override { out.push_back(makeQuad(rect(), {0, 0, 1, 1}, color)); }
  Paint paint() const override { return {target_.texture()}; }

 private:
  void takeCamera();

  Target target_;
};

}  // namespace engine
