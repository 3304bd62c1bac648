// Fights as the steps of a server's record.
#pragma once

#include "wire/battle/battle.h"

class FightManager;
class Unit;

Ptr<BattleStepData> stepOf(const Unit& unit);                             // it moves, or stays
Ptr<BattleStepData> stepOf(const Unit& unit, const FightManager& fight);  // which is settled
