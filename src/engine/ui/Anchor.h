// Keeps its object at a point of the screen, or of another widget, or stretches its widget over it.
#pragma once

#include "engine/core/Object.h"
#include "engine/ui/Widget.h"

namespace engine {

class Anchor : public Component {
 public:
  Maybe<Widget> target;    // none: the screen, as the UiRoot above has it
  Vec2 point{0.5f, 0.5f};  // from (0, 0) at the target's bottom left to (1, 1) at its top right
  Vec2 offset{0, 0};       // in UI units
  bool stretch = false;    // covers the target instead, less the margins
  Vec4 margins{0};         // left, bottom, right, top

  void update();

  void onCreated() override;
  void onEnabled() override { update(); }

 private:
  bool updating_ = false;
};

}  // namespace engine
