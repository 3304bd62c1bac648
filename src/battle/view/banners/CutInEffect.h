// A pilot's face flashes across the screen before a special attack.
#pragma once

#include "core/async/OnePerScene.h"
#include "core/enumerations.h"

#include <functional>
#include <string>

class CutInEffect : public OnePerScene<CutInEffect> {
 public:
  using OnEffectFinished = std::function<void()>;  // once, on a later frame
  static void ShowEffect(Common::Owner owner, int32_t pilotID, const std::string& cvID,
                         OnEffectFinished callback);
};
