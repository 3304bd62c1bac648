#pragma once

#include "wire/record.h"

struct StrongEnemyBattleInfo;

// The synchronous battle that the player joined last, as it is kept on the device.
struct SBattleInfo {
  int32_t Type{};  // a Common::LastSynBattleType
  Ptr<StrongEnemyBattleInfo> SEData{};
};
RECORD(SBattleInfo, Type, SEData)
