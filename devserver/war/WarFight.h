// A fight for a stronghold. Where a player's team takes part it is played out and can be watched again;
// otherwise strength and luck decide.
#pragma once

#include "devserver/commons/Wars.h"
#include "engine/math/Random.h"

struct BattleResult;

namespace devserver {

class Server;
class WarGround;

// Null and null: a stronghold's garrison.
struct WarTeam {
  Ptr<Warrior> who{};
  Ptr<StrongholdTeamData> row{};

  explicit operator bool() const { return who != nullptr; }
  bool isPlayers() const { return who && who->isPlayer; }
};

// Lets both sides find a battle in the list of theirs, as long as it can be watched.
void keepBattle(Server& server, const BattleResult& battle, BattleRecordSlim record);

class WarFight {
 public:
  WarFight(WarTeam attacker, WarTeam defender)
      : attacker(std::move(attacker)), defender(std::move(defender)), area(this->attacker.row->areaID) {}

  void draw(engine::Random& luck, float help);                                     // for the attacker
  Ptr<BattleResult> battle(Server& server, const WarGround& ground) const;         // to be played out
  void take(Server& server, const WarGround& ground, const BattleResult& battle);  // how that has ended

  const WarTeam& winner() const { return attackerWins ? attacker : defender; }
  const WarTeam& loser() const { return attackerWins ? defender : attacker; }
  // As both are told, apart from what is left of their teams.
  StrongholdSingleBattleReport report(const Server& server) const;

  const WarTeam attacker, defender;
  const int32_t area;
  bool attackerWins = false;
  int32_t attackerLeft = 0, defenderLeft = 0;  // of their strength, in percent

 private:
  void keep(Server& server, const WarGround& ground, const BattleResult& battle) const;
};

}  // namespace devserver
