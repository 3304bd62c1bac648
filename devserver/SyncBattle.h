// What the record of a battle tells the server: who is due, what he may do, and who has how much left. What
// becomes of an order, the referee decides.
//
//   const SyncBattle before(tables, *battle);
//   server.referee.goOn(battle, before.orderOf(request), [=](const Refusal* whyNot) {
//     if (!whyNot) session.send(before.newsOf(*battle));
//   });
#pragma once

#include "battle/flow/MapDefine.h"
#include "wire/battle/battle.h"
#include "wire/battle/syncBattle.h"
#include "wire/master/DSStuff.h"

#include <vector>

struct WeaponDSData;

namespace devserver {

struct Refusal;
struct UnitOrder;

Refusal ruleBroken(int32_t code);  // by an order: an ErrorCode
void beginFirstTurn(BattleResult& battle);

class SyncBattle {
 public:
  SyncBattle(const DSStuff& tables, const BattleResult& record);

  Ptr<UnitOrder> orderOf(const RequestSyncBattleSendCommand& request) const;  // refuses what breaks the rules
  ResponseSyncBattleSendCommand newsOf(const BattleResult& now) const;        // all that has happened since
  int32_t hpOf(int32_t unit) const { return fighter(unit).hp; }

 private:
  struct Tile {
    int32_t x, y;
    bool operator==(const Tile&) const = default;
    int32_t distanceTo(Tile other) const { return std::abs(x - other.x) + std::abs(y - other.y); }
  };
  struct Fighter {
    uint8_t id;
    bool isPlayers;
    Tile at;
    int32_t hp, maxHP;
    std::vector<Ptr<WeaponDSData>> weapons{};  // by slot
  };

  void addWeapons(Fighter& fighter, const BattleUnitData& unit) const;
  const Fighter& fighter(int32_t id) const;
  void take(const BattleStepData& step);
  void take(const List<BattleStatusChange>& changes);
  Tile goalOf(const RequestSyncBattleSendCommand& request, const Fighter& unit) const;
  bool isFree(Tile tile) const;
  void checkTarget(const RequestSyncBattleSendCommand& request, const Fighter& unit, Tile goal) const;

  const DSStuff& tables_;
  List<BattleUnitData> units_;
  MapDefine map_;
  std::vector<Fighter> fighters_;
  size_t turns_ = 0, steps_ = 0;  // steps of the last turn
  std::vector<int16_t> order_;    // of that turn
  size_t acted_ = 0;              // entries of it
};

}  // namespace devserver
