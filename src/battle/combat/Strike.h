// One side's attack or heal in a fight: what is drawn for it, and what it then does.
//
// It takes its figures from the situation as that stands now. Skills that answer to the draws may change them
// before the result is made.
#pragma once

#include "battle/combat/AttackResult.h"
#include "battle/combat/FightSituation.h"

class Strike {
 public:
  static Strike ofAttacker(const FightSituation& s);
  static Strike ofDefender(const FightSituation& s);  // back at the attacker

  BattleRandomEvent GenerateAttackRandomResult() const;
  // Null without a weapon.
  Ptr<AttackResult> GenerateAttackResult(const BattleRandomEvent& randomResult) const;

  Unit &by, &on;
  int32_t weaponIndex;
  int32_t times, hitNum;  // a hit for each of their product
  int32_t hit, damage, cri;
  FightSituation::Block block;  // of the other side
  const StatusBonus &bonus, &onBonus;

 private:
  size_t hitsDue() const;
  void heal(AttackResult& result) const;
  void hurt(AttackResult& result, const BattleRandomEvent& randomResult) const;
};
