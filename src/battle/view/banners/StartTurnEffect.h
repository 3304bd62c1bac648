// The banner at the start of a turn.
#pragma once

#include "core/async/OnePerScene.h"

#include <functional>

class StartTurnEffect : public OnePerScene<StartTurnEffect> {
 public:
  using OnEffectFinished = std::function<void()>;  // once, on a later frame
  static void ShowEffect(int32_t turnNum, OnEffectFinished callback);
};
