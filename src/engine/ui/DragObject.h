// Lets the player drag an object by touching this one.
#pragma once

#include "engine/input/TouchReceiver.h"

namespace engine {

class DragObject : public Component, public TouchReceiver {
 public:
  Maybe<Object> target;  // none: its own object
  Vec2 axes{1, 1};       // how far it follows on each
  Event<> moved;

  void onDrag(Vec2 pixels) override;
};

}  // namespace engine
