// A battle that was fought elsewhere is watched: nobody decides anything, all is in its record.
#pragma once

#include "battle/flow/BattleBase.h"
#include "battle/sync/StepPlayer.h"

struct BattleResult;
struct BattleTurnInfo;

class ReplayMain : public BattleBase {
 public:
  // For developers: the team that the viewer is taken to play, and the unit whose HP are logged.
  static inline int32_t fakeTeamIdx = -1;
  static inline int32_t replayHPTrace = -1;

  ReplayMain();
  Task Start() override;
  void onFixedStep() override;
  void DefineUnitOwnerSide(Common::UnitType unitType, int64_t controlAcctID, Common::Owner& owner,
                           Common::Side& side) override;

  void StartTurn(const Orders* orders) override;
  void StartUpTurn() override;
  void ShowLeaderSkills(std::function<void()> callback) override;
  void OnStartTurnEffectFinished() override { ActiveNextStep(); }
  Orders GatherActions() override;
  void ActiveNextStep();
  void EndTurn() override;
  void OnCameraEvent(int32_t eventCode) override;
  void OnUnitEvent(Unit& unit, int32_t eventCode) override;
  void QuitBattle() override;

  static void ProcessPassiveSkillStatusChange(const Ptr<BattleStepData>& step);
  void ProcessStatusChange(const BattleStatusChange& change, bool needNum);

  Ptr<BattleResult> replayData;
  Ptr<BattleTurnInfo> curTurnInfo;
  Ptr<BattleStepData> curStepData;
  size_t stepIndex = 0;          // of the next step
  int32_t playerTeamIndex = -1;  // 1 or 2; -1: the viewer is in neither

 private:
  bool isOver() const;
  void showEnd();
  void stepCompleted(Unit& unit);
  void unitDead(Unit& unit);
  static int32_t GetLeaderSkill(const Ref<Unit>& unit);  // the first one's id, or 0

  StepPlayer steps;
};
