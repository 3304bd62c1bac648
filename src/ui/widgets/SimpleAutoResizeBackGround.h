// Grows a background over all that can be touched below an object, and over its origin, with margins.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Widget.h"

class SimpleAutoResizeBackGround : public Component {
 public:
  Ref<engine::Widget> mainBG;
  Ref<Object> detectArea;
  engine::Vec2 paddingTopLeft{0, 0};      // left, top
  engine::Vec2 paddingBottomRight{0, 0};  // right, bottom

  void onFirstActive() override { mainBG->resize(1, 1); }
  void onStep() override;

 private:
  engine::Rect preBnd;
};
