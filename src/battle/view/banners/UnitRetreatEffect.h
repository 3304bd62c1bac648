// One of the player's pilots takes leave of the battle.
#pragma once

#include "core/async/OnePerScene.h"

#include <functional>
#include <string>

class UnitRetreatEffect : public OnePerScene<UnitRetreatEffect> {
 public:
  using OnEffectFinished = std::function<void()>;  // once, on a later frame
  static void ShowEffect(int32_t pilotID, const std::string& pName, const std::string& content,
                         const std::string& cvID, OnEffectFinished callback);
};
