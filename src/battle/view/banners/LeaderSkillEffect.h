// Announces the skills of one side's leader; of the player's side also those of the helper.
#pragma once

#include "core/async/OnePerScene.h"

#include <functional>
#include <string>

class LeaderSkillEffect : public OnePerScene<LeaderSkillEffect> {
 public:
  using OnEffectFinished = std::function<void()>;  // once, on a later frame
  static void ShowEffect(int32_t pilotID, int32_t nation, int32_t skillID1, int32_t skillID2,
                         const std::string& cvID, bool isEnemy, bool canPlayCV, OnEffectFinished callback);
};
