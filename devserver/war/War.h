// The nations' war for the strongholds of the front. After a minute of freeze they fight for twenty, rest for
// two, and begin again. Half of the world's people fight for each nation, and players for the one that they
// have chosen, in the sessions that they have booked (see Campaign).
//
// It does nothing by itself: `advance` works off all that is due by then. One seed decides, so that the same
// orders at the same times make the same war.
#pragma once

#include "devserver/Referee.h"
#include "devserver/war/Campaign.h"
#include "devserver/war/WarFight.h"
#include "devserver/war/WarGround.h"
#include "devserver/war/WarNews.h"
#include "engine/text/DateTime.h"

#include <set>

namespace devserver {

class War {
 public:
  static constexpr int64_t freeze = 60, battle = 1200, rest = 120;            // seconds
  static constexpr int64_t marchTime = 15, fightTime = 30, repairTime = 150;  // of a team

  explicit War(Server& server);

  void advance(engine::DateTime now);
  void turnTo(int64_t second);  // of a session, as if it had begun so long ago

  enum class Stage { freeze, battle, rest };
  Stage stage() const;
  static bool isMarching(const StrongholdTeamData& team);
  static bool isRepairing(const StrongholdTeamData& team);
  bool isBusy(const StrongholdTeamData& team) const {
    return team.actionCDExpiredTime > wars_.time || fighting_.contains(&team);
  }

  // What players order. Whether they may is judged before.
  Ptr<Warrior> enlist(const Player& player);
  void deploy(const Ptr<Warrior>& who, int32_t slot, int32_t area);
  void march(const WarTeam& team, int32_t area);
  void attack(const WarTeam& team, Referee::Told told = {});  // which is told when the fight is over
  void repair(const WarTeam& team);

  const WarGround ground;
  Campaign campaign;
  WarNews news;

 private:
  void begin(int64_t time);
  void gather(const Player& person);
  void step();  // a second
  void wake(const WarTeam& team);
  void actFreely(const WarTeam& team);
  void finish();

  WarTeam opponentOf(const WarTeam& attacker);
  float helpFor(int32_t nation) const;
  void playOut(const std::shared_ptr<WarFight>& fight, Referee::Told told);
  void take(const WarFight& fight);
  void hurt(const WarTeam& team, int32_t left);
  void enter(const WarTeam& team, int32_t area);

  Server& server_;
  Wars& wars_;
  engine::Random luck_{0};
  std::set<const StrongholdTeamData*> fighting_;  // while the referee decides, the war stands still
};

}  // namespace devserver
