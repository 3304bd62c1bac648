// Keeps its object, such as a name or a bar of the battle's display, over a point in space as the screen
// shows it. While that point lies behind the camera, the object is out of sight.
#pragma once

#include "engine/core/Object.h"

namespace engine {

class Camera;

class OverPoint : public Component {
 public:
  Maybe<Object> target;
  Vec3 shift{0, 0, 0};   // from the target, in space
  Vec2 offset{0, 0};     // on the screen, in UI units
  Maybe<Camera> camera;  // the one that shows the target; none: that of its layer

  void update();

  void onEnabled() override { update(); }
  void onLateStep() override { update(); }  // after the target and the camera have moved
};

}  // namespace engine
