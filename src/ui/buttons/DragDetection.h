// Tells of drags that go fast enough: once for each drag, or with `continues` from then on at each step.
#pragma once

#include "core/prelude.h"
#include "engine/input/TouchReceiver.h"

class DragDetection : public Component, public engine::TouchReceiver {
 public:
  engine::Vec2 DraggingActivePluse{0, 0};  // pixels in one step, on each axis; 0: that axis does not count
  bool continues = false;

  Event<> OnDragStart, OnDragEnd;
  Event<engine::Vec2> OnActivePluse;

  void onDragStart() override;
  void onDrag(engine::Vec2 pixels) override;
  void onDragEnd() override { OnDragEnd(); }

 private:
  bool canTriggerDragAction = true;
};
