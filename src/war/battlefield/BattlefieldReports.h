// What the server says of the battlefield: its replies to the player's commands, and how fights and the war
// have ended. Results come in bunches and are shown one after the other.
#pragma once

#include "net/handlers/CBHandleWorldWarFunctionResult.h"
#include "war/battlefield/BattlefieldCommands.h"

#include <map>

struct ResponseSHCB_LocalAreaBattleResult;
struct ResponseSHCB_WarReport;

class BattlefieldReports : public BattlefieldCommands {
 protected:
  using ReplyType = CBHandleWorldWarFunctionResult::ReplyType;

  // All but the last count only once the scene is ready.
  void onRequestCallback(ReplyType rt, int32_t code);
  void OnLocalAreaBattleResultEvent(Ptr<ResponseSHCB_LocalAreaBattleResult> r);  // the player attacked
  void OnLocalAreaDefendResultEvent(Ptr<ResponseSHCB_LocalAreaBattleResult> r);
  void OnStrongholdWarReportEvent(Ptr<ResponseSHCB_WarReport> r);  // others fought
  void OnStrongholdBattleFinishedEvent(int32_t winner);

  void showEnd();  // the banner, then the final ranking

  bool bfAllReady = false;
  std::map<int32_t, int32_t> teamLeaderMap;  // a team's slot to its leader's pilot, for pictures and voices
  int32_t finalWinner = 0;                   // of the war; 0 while it goes on

 private:
  void attackAnswered(int32_t code);
  void repairAnswered(int32_t code);
  void confirmMarch(int32_t cost);
  void confirmRepair(int32_t cost);
  void ShowLocalBattleResult();
  void showResult(const LocalBattleResult& result);
  void resultIsOver();
  void ShowWarReport();

  std::deque<LocalBattleResult> localResultList;
  bool isResultTurn = false;  // from the way to its place until its pop-up has closed
  std::deque<Ptr<StrongholdSingleBattleReport>> warReportList;
};
