// Starts a tween part-way through.
#pragma once

#include "core/prelude.h"
#include "engine/tween/Tweener.h"

class TweenStratOffset : public Component {
 public:
  Ref<engine::Tweener> tween;
  float startPos = 0;  // from 0 to 1

  void onFirstActive() override { tween->setFactor(startPos); }
};
