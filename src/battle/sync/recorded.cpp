/*
 * Helpers that read recorded battle data from the view of the logged-in account. They work out
 * which team the account was and who owns a unit, build the order of action of a turn, apply a
 * status change to the live units, and log HP changes of one followed unit.
 */
#include "battle/sync/recorded.h"

#include "battle/flow/BattleBase.h"
#include "battle/units/Unit.h"
#include "core/Debug.h"
#include "data/store/DataManager.h"
#include "wire/battle/battle.h"
#include "wire/player/account.h"

#include <algorithm>

using Common::Owner;
using Common::Side;
using Common::UnitType;

// Gives 1 or 2, or -1 when there is no account or it fought on neither team. findOwner refuses -1.
int32_t recorded::teamOf(const BattleResult& battle) {
  const auto account = DataManager::instance()->accountData();
  if (!account) return -1;
  return account->UID == battle.team1AcctID ? 1 : account->UID == battle.team2AcctID ? 2 : -1;
}

// On false, owner and side are left as they were. A unit type not listed keeps the owner passed
// in, and the side is still derived from it.
bool recorded::findOwner(UnitType unitType, int32_t team, Owner hostile, Owner& owner, Side& side) {
  if (team != 1 && team != 2) return false;
  const bool isFirst = team == 1;
  switch (unitType) {
    case UnitType::Team1:
      owner = isFirst ? Owner::Self : Owner::Enemy;
      break;
    case UnitType::Team2:
      owner = isFirst ? Owner::Enemy : Owner::Self;
      break;
    case UnitType::Friend:
      owner = isFirst ? Owner::Friend : Owner::EnemyFriend;
      break;
    case UnitType::Enemy:
    case UnitType::EnemyBoss:
      // Only team 1 sees these units as the given hostile owner. For team 2 they are friends.
      owner = isFirst ? hostile : Owner::Friend;
      break;
    default:
      break;
  }
  side = owner == Owner::Self || owner == Owner::Friend ? Side::Player : Side::Enemy;
  return true;
}

// A unit may act more than once in a turn, so its key carries the number of its earlier entries:
// ids 5, 7, 5 give "5_0", "7_0", "5_1". The speed is just the position, here 0, 1, 2.
List<ActionOrder> recorded::orderOf(const BattleTurnInfo& turn) {
  const auto& ids = turn.battleUnitOrderID;
  List<ActionOrder> orders;
  for (auto id = ids.begin(); id != ids.end(); ++id)
    orders.push_back(make<ActionOrder>(
        {.key = std::to_string(*id) + "_" + std::to_string(std::count(ids.begin(), id, *id)),
         .unitUID = *id,
         .speed = static_cast<int32_t>(id - ids.begin())}));
  return orders;
}

void recorded::apply(const BattleStatusChange& change, bool needNum) {
  const Ref<Unit> unit = BattleBase::instance->GetUnit(change.battleUnitID);
  if (!unit) return;
  for (const int32_t id : change.status_ID_remove) unit->RemoveStatus(*unit, id, true);
  // Statuses are removed even when the HP does not change.
  if (change.finalHpChanges == 0) return;
  unit->UpdateHPP(change.finalHpChanges);
  if (needNum) unit->ShowNum(change.finalHpChanges, false, false, change.finalHpChanges > 0, false);
}

// Lives as long as the step it watches: the HP is noted here and compared in the destructor. A
// fall from 100 to 70 logs 100, then "70|-30". Without a unit to follow nothing is logged.
recorded::HPTrace::HPTrace(int32_t followed)
    : unit_(BattleBase::instance->GetUnit(followed)), before_(unit_ ? unit_->curHP : 0) {}
recorded::HPTrace::~HPTrace() {
  if (!unit_ || unit_->curHP == before_) return;
  Debug::LogError("replayHPTrace: prehp:", before_);
  Debug::LogError("replayHPTrace: posthp:", unit_->curHP, "|", unit_->curHP - before_);
}
