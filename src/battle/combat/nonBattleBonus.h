// What a team's pilots bring outside of battles.
#pragma once

#include "core/prelude.h"

struct StatusBonus;

namespace GroupCommon {

// What they add to the prizes of something that is no battle.
Ptr<StatusBonus> getNonBattleBouns(int32_t teamID, int32_t nonBattleType);

}  // namespace GroupCommon
