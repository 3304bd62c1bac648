// The banner at the end of a battle. It stays until the player taps it away.
#pragma once

#include "core/async/OnePerScene.h"

#include <functional>

class EndGameEffect : public OnePerScene<EndGameEffect> {
 public:
  using OnEffectFinished = std::function<void()>;  // once, on a later frame
  static void ShowEffect(bool isWin, OnEffectFinished callback);
};
