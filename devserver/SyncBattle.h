// A battle that the server decides, by simple rules: everybody acts in a fixed order, no attack misses, and a
// unit of the server's goes to the nearest enemy and uses its first single-target weapon that reaches. One
// that has none uses another on a single enemy.
//
//   SyncBattle battle(tables, *record);
//   session.send(battle.command(request));  // refuses what breaks the rules
//
// All that is known of it lies in its record: where everybody stands follows from the steps.
#pragma once

#include "battle/flow/MapDefine.h"
#include "wire/battle/battle.h"
#include "wire/battle/syncBattle.h"
#include "wire/master/DSStuff.h"

#include <vector>

struct StatusDSData;
struct WeaponDSData;

namespace devserver {

class SyncBattle {
 public:
  SyncBattle(const DSStuff& tables, BattleResult& record);

  void goOn();     // up to the player's next decision, or to the end
  void playOut();  // to the end: nobody decides anything
  ResponseSyncBattleSendCommand command(const RequestSyncBattleSendCommand& request);
  int32_t hpOf(int32_t unit) { return fighter(unit).hp; }  // as it stands now

 private:
  struct Tile {
    int32_t x, y;
    bool operator==(const Tile&) const = default;
    int32_t distanceTo(Tile other) const { return std::abs(x - other.x) + std::abs(y - other.y); }
  };
  struct Weapon {
    Ptr<WeaponDSData> row;
    int32_t level;
    bool isHarmful() const;
    bool isSingle() const;  // hits one unit, and does it harm
    bool reaches(int32_t distance) const;
  };
  struct Fighter {
    uint8_t id;
    bool isPlayers;
    Tile at;
    int32_t hp, maxHP;
    std::vector<Weapon> weapons{};  // by slot
    int32_t strikesLeft = 0;        // before its momentum ends, if its pilot has the skill
  };

  void addWeapons(Fighter& fighter, const BattleUnitData& unit) const;
  Fighter& fighter(int32_t id);
  Fighter* due();  // null when everybody has acted
  bool isOver();
  void beginTurn();
  List<BattleStatusChange> take(const BattleStepData& step);  // what it changes; gives what it ends
  bool countStrike(Fighter& striker, bool isCounter) const;
  static Ptr<BattleStatusChange> endOf(const std::vector<int32_t>& statuses, const Fighter& fighter);

  void act(Fighter& unit);
  std::vector<Tile> tilesNear(const Fighter& unit) const;  // where it can go, the nearest first
  bool isFree(Tile tile, bool alsoByAir) const;
  Tile goalOf(const RequestSyncBattleSendCommand& request, const Fighter& unit) const;
  Fighter* targetOf(const RequestSyncBattleSendCommand& request, const Fighter& unit, Tile goal);

  static constexpr int32_t none = -1;
  void play(Fighter& unit, Tile goal, int32_t slot, Fighter* target);
  static void fight(BattleStepData& step, const Fighter& unit, int32_t slot, const Fighter& target);
  static int32_t counterOf(const Fighter& unit, int32_t slot, const Fighter& target, int32_t distance);
  static Ptr<BattleStatusChange> hit(const Weapon& weapon, const Fighter& target);

  const DSStuff& tables_;
  BattleResult& record_;
  MapDefine map_;
  Ptr<StatusDSData> momentum_;
  std::vector<int32_t> ofOneTurn_;  // statuses that end with the turn
  std::vector<Fighter> fighters_;
  size_t acted_ = 0;  // entries of the turn's order
};

}  // namespace devserver
