// What the battles of the server's records have in common, whether they are played now or watched again.
#pragma once

#include "battle/flow/ActionOrder.h"
#include "core/enumerations.h"

struct BattleResult;
struct BattleStatusChange;
struct BattleTurnInfo;
class Unit;

namespace recorded {

int32_t teamOf(const BattleResult& battle);  // 1 or 2; -1 when the player is in neither

// Whose a unit is, as a player of one of the teams sees it. `hostile`: whose those without a team are to
// team 1. False when he is in neither.
bool findOwner(Common::UnitType unitType, int32_t team, Common::Owner hostile, Common::Owner& owner,
               Common::Side& side);

List<ActionOrder> orderOf(const BattleTurnInfo& turn);

// Takes statuses off the unit that it names, and changes its HP.
void apply(const BattleStatusChange& change, bool needNum);

// Writes to the log what becomes meanwhile of the HP of the unit that a developer follows.
class HPTrace {
 public:
  explicit HPTrace(int32_t followed);
  ~HPTrace();

 private:
  const Ref<Unit> unit_;
  const int32_t before_;
};

}  // namespace recorded
