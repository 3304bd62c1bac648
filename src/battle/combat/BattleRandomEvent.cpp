#include "battle/combat/BattleRandomEvent.h"

BattleRandomEvent& BattleRandomEvent::setAtkDef(int32_t, int32_t) { return *this; }
BattleRandomEvent& BattleRandomEvent::merge(const BattleRandomEvent&) { return *this; }
bool BattleRandomEvent::isCri() const { return false; }
