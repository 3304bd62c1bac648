// A player's client in a synchronous battle, without a server: a test passes on what that says.
#pragma once

#include "battle/combat/FightSituation.h"
#include "battle/combat/Status.h"
#include "battle/sync/SyncBattleMain.h"
#include "battle/units/Weapon.h"
#include "engine/math/angles.h"
#include "tests/battle/BattleBench.h"
#include "wire/player/account.h"

using Seen = std::vector<std::string>;

// Everything that a player can see: turn and order, and each unit with its tile, HP, weapons, statuses, and
// what the preview of an attack on each enemy would say.
inline Seen seen(SyncBattleMain& battle) {
  Seen all{"turn " + std::to_string(battle.turnNum)};
  for (const auto& order : battle.actions.visible()) all.push_back("then " + order->key);
  for (const auto& unit : battle.units()) {
    std::ostringstream text;
    const float heading = engine::toAngles(unit->object().rotation()).y;
    text << unit->uid << " on " << unit->node->toString() << " to " << std::lround(heading) % 360
         << (unit->isActed ? " done" : "") << " HP " << unit->curHP << " holds " << unit->equipIndex;
    for (const auto& weapon : unit->GetWeapons())
      text << ", " << weapon->wID << " waits " << weapon->cdTime() << " ammo " << weapon->remainAmmo();
    for (const auto& status : unit->Get_statusList())
      text << ", " << status->Name() << " x" << status->stackCount << " for " << status->timeValue;
    for (const auto& other : battle.units())
      if (const Ref<Weapon> weapon = unit->GetCurWeapon(); weapon && other->side != unit->side) {
        const StatusBonus &own = *unit->Get_bonus(), &its = *other->Get_bonus();
        text << ", hits " << other->uid << " for "
             << FightSituation::CalcDamage(*weapon, *unit, own, *other, its) << " at "
             << FightSituation::CalcHitRate(*weapon, *unit, own, *other, its);
      }
    all.push_back(text.str());
  }
  std::sort(all.begin(), all.end());
  return all;
}

// The player's client.
struct Visit {
  BattleBench<SyncBattleMain> bench{1, 1};
  SyncBattleMain& battle = *bench.battle;

  explicit Visit(const BattleResult& record) {
    engine::Random::game().script = [] { return 0.0; };
    const auto store = DataManager::instance();
    store->UpdateAccountData(make<AccountData>({.UID = record.team1AcctID}));
    store->UpdateSyncBattleData(0, 0, decode<BattleResult>(encode(record)));
    battle.mainState = BattleBase::MainState::Standby;
  }

  // True when he has to decide, false at the end.
  bool goOn() {
    constexpr int64_t deadline = 1;
    for (int i = 0; i < 3000; ++i) {
      bench.run(0.1f);
      if (battle.GetBattleState() == BattleBase::BattleState::BattleEnd) return false;
      battle.HandleReadyCommandResponse(make<ResponseReadyCommand>({.nextCommandExpireTime = deadline}));
      if (battle.decisionExpiredTime == deadline) return true;
    }
    ADD_FAILURE() << "stands still in turn " << battle.turnNum;
    return false;
  }
  void take(const ResponseSyncBattleSendCommand& reply) {
    battle.HandleSyncBattleSendCommandResponse(decode<ResponseSyncBattleSendCommand>(encode(reply)));
  }
};
