// Shows what a destroyed enemy leaves behind.
#pragma once

#include "core/prelude.h"
#include "engine/math/vector.h"

#include <functional>

class EffectItemDrop : public Component {
 public:
  using OnFinished = std::function<void(int32_t rare)>;
  void Setup(engine::Vec3 pos, int32_t rare, OnFinished cb);  // calls back once, on a later frame
};
