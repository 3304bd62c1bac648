// Skills in a fight. They work on a situation's copies of both units' statuses, which reach the units only
// when all is settled.
#pragma once

#include "battle/combat/FightSituation.h"
#include "battle/combat/SkillParameters.h"
#include "battle/combat/SkillResult.h"

using SkillResults = std::vector<SkillResult>;

SkillParameters fightSkillParameters(const FightSituation& s, bool isAttacker);  // for one side's skills

// Gives what a side's skills create. Only `isInFight`, not in a preview, does it reach others than the two
// units and the weapons in their hands, and those at once.
void ProcessExecuteSkillResult(const SkillResults& results, FightSituation& s, bool isAttacker,
                               bool isInFight);

// Hands a unit what outlasts the fight. `orgList` is what it began with.
void RestoreUnitStatus(Unit& u, const StatusList& list, const StatusList& orgList);
