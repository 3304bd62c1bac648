#include "battle/combat/AttackResult.h"

#include "wire/battle/battle.h"

Ptr<BattleStatusChange> AttackResult::generateStatusChange(int32_t) const {
  return make<BattleStatusChange>();
}
