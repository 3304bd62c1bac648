// How one attack went, as the conditions of skills ask for it.
#pragma once

#include "battle/combat/BattleRandomEvent.h"
#include "core/prelude.h"

#include <map>

class IUnit;
struct BattleStepData;

struct StartAttackResult {
  BattleRandomEvent AtkRandomResult;               // over all defenders
  std::vector<BattleRandomEvent> DefRandomResult;  // one for each that struck back
  bool AtkDie = false;
  std::map<int32_t, bool> targetsDie;  // by unit id

  StartAttackResult& InitWithBattleStepNoDieInfo(const BattleStepData& step);

  const BattleRandomEvent* inDefencers(const IUnit& target) const;  // null when it did not strike back
  bool anyDefencerDie() const;
  bool isDefencerDie(const IUnit* target) const;
  bool isTargetAttacked(const IUnit& target) const;  // it acted
  bool isTargetHit(const IUnit& target) const;       // it landed a hit
  bool isTargeCri(const IUnit& target) const;
  bool isTargetKill(const IUnit& target) const;

 private:
  bool isAttacker(const IUnit& target) const;
  const BattleRandomEvent* drawsOf(const IUnit& target) const;  // null when it did nothing
};
