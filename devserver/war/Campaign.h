// The nations' war beyond its sessions: for whom players fight and when, who holds which land, and its weeks.
//
// Three sessions make a day of the war, and seven days a week. In each week one front zone and one zone
// behind it are fought for. Every session moves the front by one of its five cells; whoever holds most of
// them in the end has the zone.
#pragma once

#include "devserver/commons/Wars.h"
#include "rules/war/NationWarCommon.h"

namespace devserver {

class Server;
class Session;

class Campaign {
 public:
  static constexpr int32_t sessionsOfDay = 3, sessionsOfWeek = 21;
  static constexpr int32_t firstFront = 28, firstBack = 6;  // where the war begins

  explicit Campaign(Server& server);

  using Stage = NationWarCommon::WorldWarStage;
  Stage stage = Stage::WarPeriod;  // tests end the war

  // --- who fights ---

  using Choice = NationWarCommon::CountryChoiceResult;
  using Booking = NationWarCommon::ApplyForStrongholdResult;
  int32_t nationOf(int64_t account) const;  // 0 for none
  bool isBooked(int64_t account) const;     // for the session that goes on
  Choice choose(int64_t account, int32_t country);
  Booking book(int64_t account, int32_t session);  // of the day, from 1
  void handOver(int64_t chairman, int64_t next);   // what the one has chosen goes on to hold for his guild
  void book(int64_t account);                      // the one that goes on, for PKU if he has no nation yet

  // --- what comes of it ---

  int32_t front() const { return wars_.week->frontierWarZone; }
  int32_t back() const { return wars_.week->baseWarZone; }
  int32_t sessionOfDay() const { return wars_.result->instance % sessionsOfDay + 1; }
  void begin();       // once, before everything else
  void endSession();  // with the winner of its result
  // For a fight at the front; and for an expedition, which counts for the back zone.
  void score(int64_t account, int64_t points);
  void scoreBehind(int64_t account, int32_t points, int32_t taken);  // from the other nation

  // --- what clients hear ---

  void sendStages() const;
  void bring(Session& session) const;  // after a login
  void sendWeek(Session& session) const;

 private:
  int64_t leaderOf(int64_t account) const;  // who decides for him
  bool isOrdinary(int64_t account) const;   // in a guild
  Ptr<Allegiance> allegianceOf(int64_t account) const;
  Allegiance& change(int64_t account);
  int32_t bookedBy(int64_t account) const;  // the session, counted as in an Allegiance; 0 for none
  int64_t beginOf(int32_t session) const;
  int32_t nextZone(int32_t after, NationWarCommon::WarType type) const;
  void openWeek(int32_t number, int32_t front, int32_t back);
  void closeWeek();
  std::vector<std::shared_ptr<Session>> followersOf(int64_t leader) const;  // who are there, and he

  WarStageList stages() const;
  ResponseSHCB_StrongholdBattleSession sessions() const;
  WarParticipantList participationOf(int64_t account) const;
  ResponseSHCB_AddStrongholdBattleResult cells() const;

  Server& server_;
  Wars& wars_;
};

}  // namespace devserver
