/*
 * Sorts the draws of one battle step by side and answers questions about single units from them.
 * The attackers' events are merged into one, while the others stay separate. The queries go
 * through drawsOf, which picks the merged draws for the attacker's id and searches the defenders'
 * for another.
 */
#include "battle/combat/StartAttackResult.h"

#include "battle/combat/BattleStepCommon.h"
#include "battle/units/IUnit.h"

#include <algorithm>

// Leaves AtkDie and targetsDie as they are, so the questions about deaths need those filled
// separately.
StartAttackResult& StartAttackResult::InitWithBattleStepNoDieInfo(const BattleStepData& step) {
  AtkRandomResult.setAtkDef(-1, -1);
  for (const BattleRandomEvent& event : BattleStepCommon::getAllBattleRandomEvent(step))
    if (BattleStepCommon::findAtkIndex(step, event.atkUnit) >= 0)
      AtkRandomResult.merge(event);
    else
      DefRandomResult.push_back(event);
  return *this;
}

// Points into DefRandomResult, so the answer holds only while that vector is unchanged.
const BattleRandomEvent* StartAttackResult::inDefencers(const IUnit& target) const {
  const auto found = std::ranges::find(DefRandomResult, target.Get_ID(), &BattleRandomEvent::atkUnit);
  return found == DefRandomResult.end() ? nullptr : &*found;
}

bool StartAttackResult::anyDefencerDie() const {
  return std::ranges::any_of(targetsDie, [](const auto& entry) { return entry.second; });
}

// Null and an id without an entry both count as alive.
bool StartAttackResult::isDefencerDie(const IUnit* target) const {
  const auto found = target ? targetsDie.find(target->Get_ID()) : targetsDie.end();
  return found != targetsDie.end() && found->second;
}

bool StartAttackResult::isAttacker(const IUnit& target) const {
  return target.Get_ID() == AtkRandomResult.atkUnit;
}

const BattleRandomEvent* StartAttackResult::drawsOf(const IUnit& target) const {
  return isAttacker(target) ? &AtkRandomResult : inDefencers(target);
}

bool StartAttackResult::isTargetAttacked(const IUnit& target) const {
  const BattleRandomEvent* draws = drawsOf(target);
  return draws && draws->attacked;
}
bool StartAttackResult::isTargetHit(const IUnit& target) const {
  const BattleRandomEvent* draws = drawsOf(target);
  return draws && draws->hitCount > 0;
}
bool StartAttackResult::isTargeCri(const IUnit& target) const {
  const BattleRandomEvent* draws = drawsOf(target);
  return draws && draws->isCri();
}
// For the attacker one dead defender is enough; for another unit the attacker's death counts, even
// if that unit did not strike back.
bool StartAttackResult::isTargetKill(const IUnit& target) const {
  return isAttacker(target) ? anyDefencerDie() : AtkDie;
}
