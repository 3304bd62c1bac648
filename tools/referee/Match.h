// A battle of the server's that goes on unseen: the game's own battle, taken up from its record. Whatever
// happens is added to the record, and then carried out as any client will, so that all of them stay equal.
//
//   Match match(tables, content, record);
//   match.goOn(false);  // up to the next decision of a player's
//   send(match.record());
#pragma once

#include "battle/sync/SyncBattleMain.h"
#include "engine/core/Engine.h"
#include "wire/battle/battle.h"
#include "wire/master/DSStuff.h"

namespace devserver {
struct UnitOrder;
}

// The battle as the referee plays it.
class RefereedBattle : public SyncBattleMain {
 public:
  // Who acts in a turn follows from the one before. These add to the record.
  int32_t obey(const devserver::UnitOrder& order);  // an ErrorCode when it cannot be, and then all is spoilt
  void goOn(bool playsOut);

  List<BattleTurnInfo> told;  // all turns so far
  int32_t result = 0;         // 1: team 1 has won, 2: lost
  int32_t longest = 0;        // turns; 0: any number

 private:
  void PreBattle() override;
  void StartBattle() override {}  // nobody watches

  bool isOver();
  Ref<Unit> due() const;  // null when everybody has acted
  void actFreely(Unit& unit);
  void act(Unit& unit, Ref<Unit> target);
  void startNextTurn();

  void noteAffect(Unit& unit, Status& status, int32_t change);
  void noteEnd(Unit& unit, Status& status);
  List<BattleStatusChange>* changes = nullptr;  // takes what statuses do by themselves
};

class Match {
 public:
  // Throws std::runtime_error when the record makes no battle.
  Match(const DSStuff& tables, const std::string& content, BattleResult record);

  RefereedBattle& battle() { return *battle_; }
  const BattleResult& record();  // as far as it has come

 private:
  engine::Engine engine_;
  BattleResult record_;
  Ref<RefereedBattle> battle_;
};
