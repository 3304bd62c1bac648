// For which screen a story's stage was laid out. The object "MARLOW_SETTING" on the stage may carry it.
#pragma once

#include "core/prelude.h"
#include "engine/math/vector.h"

class MarlowSetting : public Component {
 public:
  engine::Vec2 aspect{4, 3};
  engine::Color backgroundColor{0, 0, 0, 1};

  bool isPortrait() const { return aspect.x < aspect.y; }
};
