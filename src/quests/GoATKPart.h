// The page of a sortie on which a team is sent into battle.
#pragma once

#include <cstdint>

class GoATKPart {
 public:
  // What the player chose last, for the battles to come. Not saved.
  static inline bool lastAutoSetting = false;
  static inline int32_t lastSpeedSetting = 0;  // an index into BattleBase::TIME_SCALE_SET
};
