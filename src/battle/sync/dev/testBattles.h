// What developers ask the server for: battles that it runs for a test.
#pragma once

#include "wire/record.h"

struct ReqStartStepwiseBattle {
  int64_t friendAcctID{};
  int32_t teamID{};
  int64_t battleID{};
  float hpDiscount{};
  int32_t bigBosslevel{};
  int32_t tarEventID{};
};
RECORD(ReqStartStepwiseBattle, friendAcctID, teamID, battleID, hpDiscount, bigBosslevel, tarEventID)

enum class ReqDStartCopySyncBattleAction : int32_t { SyncBattle, BattleRecord };

struct ReqDStartCopySyncBattle {
  int64_t targetUID{};
  int32_t action{};  // a ReqDStartCopySyncBattleAction
  int32_t startTurn{};
  int32_t startStep{};
};
RECORD(ReqDStartCopySyncBattle, targetUID, action, startTurn, startStep)
