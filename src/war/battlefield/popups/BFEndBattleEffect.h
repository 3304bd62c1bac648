// The banner at the end of the war. It stays until the player taps it away.
#pragma once

#include "core/async/OnePerScene.h"

#include <functional>

class BFEndBattleEffect : public OnePerScene<BFEndBattleEffect> {
 public:
  using OnEffectFinished = std::function<void()>;

  static void ShowEffect(bool isWin, OnEffectFinished callback);
  static void HideEffect();
};
