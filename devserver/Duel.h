// A battle between two teams that the server plays out, for both sides.
//
//   Duel duel(server);
//   duel.enter(attacker, 1);
//   duel.enter(defender, 1, 60);  // with what is left of its robots, in percent
//   const BattleResult battle = duel.play();
#pragma once

#include "devserver/LineUp.h"

namespace devserver {

class Duel {
 public:
  explicit Duel(Server& server) : server_(server) {}

  // The attacker first. False when nobody in this team can fight.
  bool enter(const Player& player, int32_t team, int32_t strength = 100);
  void enterGarrison(const std::vector<int32_t>& enemies);  // at most four, as rows of EnemyDSData

  BattleResult play();
  int32_t strengthLeft(Common::UnitType team);  // after it, in percent of the whole

 private:
  StartPlace placeOf(int32_t unit) const;
  void add(const List<BattleUnitData>& units);

  Server& server_;
  BattleResult battle_;
  bool isDefender_ = false;  // whoever enters next
};

}  // namespace devserver
