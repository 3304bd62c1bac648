// Keeps its object at a point of the screen, or of another widget, or stretches its widget over it.
#pragma once

#include "engine/core/Object.h"
#include "engine/core/Task.h"
#include "engine/ui/Widget.h"

namespace engine {

class Anchor : public Component {
 public:
  Maybe<Widget> target;    // none: the screen, as the UiRoot above has it
  Vec2 point{0.5f, 0.5f};  // from (0, 0) at the target's bottom left to (1, 1) at its top right
  Vec2 offset{0, 0};       // in UI units
  // Takes the target's size as well, less the margins: on both sides, or on one while `point` and `offset`
  // place it along the other. To cover it, as backgrounds do, it grows or shrinks and keeps its shape.
  enum class Stretch { none, both, width, height, cover } stretch = Stretch::none;
  Vec4 margins{0};  // left, bottom, right, top

  void update();

  void onCreated() override;
  void onEnabled() override { update(); }

 private:
  Task updateLater();
  bool updating_ = false;
};

}  // namespace engine
