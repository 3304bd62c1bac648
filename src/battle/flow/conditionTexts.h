// The conditions that win or lose a battle, as a player reads them.
#pragma once

#include "battle/flow/BattleCommon.h"

#include <string>

std::string conditionTexts(const BattleCommon::WinLoseConditions& conditions,
                           int32_t turns);  // a line for each
