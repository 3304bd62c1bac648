// Teams that players send behind the front of the war. They fight one battle after the other, until all are
// fought or too many are lost. Then the player takes what they have won.
#pragma once

#include "devserver/Player.h"
#include "rules/war/NationWarCommon.h"

namespace devserver {

struct Changes;
class Server;
class Session;

class WarExpeditions {
 public:
  using Start = NationWarCommon::StartWarExpeditionResult;
  using CallBack = NationWarCommon::RetreiveExpeditionResult;
  using Prize = NationWarCommon::TakeExpeditionPrizeResult;

  WarExpeditions(Session& session, Player& player);

  Start judge(int64_t expedition, int32_t team) const;
  int32_t costOf(int64_t expedition, int32_t team) const;  // of fuel, and as much ore
  void start(int64_t expedition, int32_t team);            // whatever it costs
  CallBack callBack(int64_t uid);
  Prize takePrize(int64_t uid);

  static void fightOn(Server& server, const Player& player);  // all battles that are due by now
  static void watch(Server& server);                          // the same for everybody who is there

 private:
  void forget(int64_t uid);
  ResponseWarExpeditionResult pay(const ExpeditionData& ended, const WarExpedition& row, Changes& changes);

  Server& server_;
  Session& session_;
  Player& player_;
};

}  // namespace devserver
