// Gathers the skills that a unit carries into battle when its stat sheet is made.
#pragma once

struct BattleUnitData;
class UnitInfo;

// Of the AI profile, the pilot, the enemy row or the parts, the weapons' additional parts, and the weight
// class, in this order. One that is brought twice is there twice.
void recordSkills(UnitInfo& sheet, const BattleUnitData& unit);
