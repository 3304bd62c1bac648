// A battle between two teams in which nobody decides anything.
//
//   Duel duel(server);
//   duel.enter(attacker, 1);
//   duel.enter(defender, 1, 60);  // with what is left of its robots, in percent
//   server.referee.playOut(duel.battle(), ...);
#pragma once

#include "devserver/LineUp.h"

namespace devserver {

class Duel {
 public:
  explicit Duel(Server& server) : server_(server) {}

  // The attacker first. False when nobody in this team can fight.
  bool enter(const Player& player, int32_t team, int32_t strength = 100);
  void enterGarrison(const std::vector<int32_t>& enemies);  // at most four, as rows of EnemyDSData

  Ptr<BattleResult> battle() const;  // before its first turn

 private:
  StartPlace placeOf(int32_t unit) const;
  void add(const List<BattleUnitData>& units);

  Server& server_;
  BattleResult battle_;
  bool isDefender_ = false;  // whoever enters next
};

int32_t strengthLeft(const DSStuff& tables, const BattleResult& battle, Common::UnitType team);  // in percent

}  // namespace devserver
