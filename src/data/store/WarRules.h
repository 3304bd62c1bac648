// The rules of the nation war outside the battlefield: what goes on in it, and what the player takes part in.
// Everything is read from the store; nothing is kept here.
#pragma once

#include <cstdint>

class WarRules {
 public:
  enum StageType : int32_t {  // of a WarStage
    None = 0,
    ExpeditionType = 1,
    StrongHoldWarType = 2,
    StrongHoldApplyType = 3,
    StrongHoldFreezeType = 4,
    StrongHoldCutOffTimeType = 5
  };
  // The status of a stage, by its type.
  enum class StrongHoldWarStage : int32_t {
    None,
    firstStrongHoldWar,
    secondStrongHoldWar,
    thirdStrongHoldWar
  };
  enum class StrongHoldWarApplication : int32_t { Application_off, Application_On };
  enum class StrongHoldWarFreezeStage : int32_t { Freeze_off, Freeze_on };
  enum WarriorType : int32_t {
    none = 0,
    ExpeditionWarrior = 1,
    firstStrongHoldWarrior = 2,
    secondStrongHoldWarrior = 3,
    thirdStrongHoldWarrior = 4
  };

  static int32_t getNowWarStageListStatus(int32_t stageType);  // 0 when there is no such stage
  static StrongHoldWarStage getNowStrongHoldStatus() {
    return static_cast<StrongHoldWarStage>(getNowWarStageListStatus(StrongHoldWarType));
  }

  // What the player is now. One who has booked a stronghold session is that session's warrior above all.
  static int32_t getNowSelectWarriorType();

  // The session now running is the player's own: the first is fought by warriors of type 2, and so on.
  static bool isYourStrongHoldWarHappening();
};
