// A battle that the server decides, step by step. The client plays what the server tells, and asks the player
// for orders when one of his units is due.
//
// An answer of the server holds turns with their steps. When they are played, the next unit of the order gets
// its turn; for one of the player's a decision is opened, which the server limits in time, and his command
// brings the next answer. A battle that is taken up again is first brought to where it stands (see
// rebuild.cpp). Nothing is reported at its end.
#pragma once

#include "battle/flow/BattleMain.h"
#include "battle/sync/Exchange.h"
#include "battle/sync/StepPlayer.h"

#include <set>
#include <string>

struct BattleTurnInfo;
struct ResponseReadyCommand;
struct ResponseSyncBattleSendCommand;

class SyncBattleMain : public BattleMain {
 public:
  static inline int32_t replayHPTrace = 10;   // the unit whose HP are logged while a battle is rebuilt
  static constexpr int64_t PLAYS_STEPS = -1;  // in place of the decision's deadline

  // The start.
  SyncBattleMain();
  Task Start() override;
  void onFixedStep() override;
  void DefineUnitOwnerSide(Common::UnitType unitType, int64_t controlAcctID, Common::Owner& owner,
                           Common::Side& side) override;
  void PreBattle() override;
  void StartBattle() override;

  // Turns and steps.
  void StartTurn(const Orders* orders) override;
  void beginTurn() override;
  void finishTurn() override;
  void OnStartTurnEffectFinished() override { ActiveNextStep(); }
  void EndTurn() override;
  Orders GatherActions() override;
  void ActiveNextStep();
  void ActiveNextAction() override;
  void EndFight() override;
  void OnCameraEvent(int32_t eventCode) override;
  void OnUnitEvent(Unit& unit, int32_t eventCode) override;

  // The player's decision.
  void UnitActionConfirm(Unit& u) override;
  void FightConfirm() override;
  void SwitchAutoMode(bool b) override;
  void GiveUpBattle() override;
  void HandleReadyCommandResponse(Ptr<ResponseReadyCommand> reply);
  void HandleSyncBattleSendCommandResponse(Ptr<ResponseSyncBattleSendCommand> reply);
  void OnErrorReplyEvent(int64_t code, std::string desc);

  // The end. Conditions decide nothing here.
  bool EndGame() override { return false; }
  void EndSyncBattle();
  void OnEndGameEffectFinished() override;

  Ptr<BattleTurnInfo> curTurnInfo, nextTurnInfo;
  Ptr<BattleStepData> curStepData;
  size_t stepIndex = 0;                             // of the next step
  std::shared_ptr<List<BattleTurnInfo>> turnInfos;  // that have yet to start; the server's own list
  bool isNewBattle = true;
  int32_t syncBattleResult = 0;  // 1: won, others but 0: lost
  int32_t playerTeamIndex = -1;  // 1 or 2; -1: neither is the player's
  bool giveUpBattle = false;     // the next answer leads home

 protected:
  // Bringing it to where it stands.
  bool isInProgress() const;
  void RebuildBattle();
  void rebuildArrivals();
  void RebuildBattleStepData(const List<BattleStepData>& steps);
  void makeCurrent(size_t turn);
  StepPlayer steps;

 private:
  void readBattle();
  void goOn() override;
  void stepCompleted(Unit& unit);
  void showCompleted(Unit& unit);
  void playStep();
  static void ProcessStatusChange(const List<BattleStatusChange>& changes);
  static bool isStatusChangeComeFromFightManyBase(const BattleStatusChange& change);
  void UpdateActionOrder(int32_t orderIndex);

  // The exchange with the server.
  template <class Request>
  void ask(Exchange::Question question, Request request);
  void RequestReady();
  void sendCommand(int32_t targetUnitID);
  void UnitAuto();
  void play(const Ptr<ResponseSyncBattleSendCommand>& reply);
  void leaveDecision();
  Exchange exchange;
  std::set<std::string> replies;  // so far, as they came
};
