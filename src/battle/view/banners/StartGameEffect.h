// The banner at the start of a battle.
#pragma once

#include "core/async/OnePerScene.h"

#include <functional>

class StartGameEffect : public OnePerScene<StartGameEffect> {
 public:
  using OnEffectFinished = std::function<void()>;  // once, on a later frame
  static void ShowEffect(OnEffectFinished callback);
};
