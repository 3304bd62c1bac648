#include "battle/combat/StartAttackResult.h"

StartAttackResult& StartAttackResult::InitWithBattleStepNoDieInfo(const BattleStepData&) { return *this; }
const BattleRandomEvent* StartAttackResult::inDefencers(const IUnit&) const { return nullptr; }
bool StartAttackResult::anyDefencerDie() const { return false; }
bool StartAttackResult::isDefencerDie(const IUnit*) const { return false; }
bool StartAttackResult::isTargetAttacked(const IUnit&) const { return false; }
bool StartAttackResult::isTargetHit(const IUnit&) const { return false; }
bool StartAttackResult::isTargeCri(const IUnit&) const { return false; }
bool StartAttackResult::isTargetKill(const IUnit&) const { return false; }
