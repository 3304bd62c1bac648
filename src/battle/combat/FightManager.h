// Fights of the battle: one attack or heal, at one unit or at all in an area, with the counter.
//
// A preview shows the numbers. The confirmation settles the whole fight at once; then the camera closes in
// and the units play it, calling back here for each shot and each end. Synchronous battles and replays play
// recorded steps the same way. It is a component of the battle's common scene.
//
// Nobody may report an end inside the call that starts a thing: the end of a fight already lets the next unit
// act, and this one's data last only until that one attacks.
#pragma once

#include "battle/combat/FightResult.h"
#include "battle/combat/FightSituation.h"
#include "battle/combat/StatusChanges.h"
#include "battle/combat/fightSkills.h"
#include "core/async/OnePerScene.h"

#include <functional>
#include <string>
#include <vector>

class BattleBase;
class CameraControl;
class Weapon;
struct BattleStepData;
struct DamageArea;
struct StartAttackResult;

class FightManager : public OnePerScene<FightManager> {
 public:
  static constexpr float REPLAY_DELAY = 0.2f;

  void Init();  // binds it to the battle and its camera

  // Asked by the player, and by units that act themselves, which confirm at once. Without a preview to
  // answer, the other two do nothing.
  void UnitPreviewFight(bool isFromPlayer, Unit& srcUnit, Unit& tgtUnit);
  void UnitCancelFight();
  void UnitConfirmFight();

  // Settles a fight that nobody sees, and changes neither of them: `situationMap` and `resultList` tell how
  // it goes. Whoever asks carries it out as a recorded step.
  void settleUnseen(Unit& srcUnit, Unit& tgtUnit);

  // Recorded steps.
  void SyncBattlePreviewFight(const BattleStepData& step);
  bool SyncBattleFightAtOnce(const BattleStepData& step);  // unseen; false when it lacks somebody
  void ReplayUnitPreviewFight(const BattleStepData& step);

  void StartFighting();  // called by the camera when it has closed in

  // Called by the units as they play it. Shots are counted from 0; -1 is the last one.
  void UnitFired(Unit& atk, Ref<Unit> def, int32_t fireIndex, const std::string& dEffectID,
                 const std::string& dSoundID);
  void UnitAttacked(Unit& u);
  void UnitHurt(Unit& u);  // it has taken all, and stands again or has gone down
  void UnitUltimateFired(Unit& srcUnit, Ref<Unit> target);
  void UnitUltimateCompleted(Unit& srcUnit);
  void UnitRetreat(Unit& src);  // the player's own, once it has gone down

  List<FightResult> FindFightResults(Ref<Unit> atk, Ref<Unit> def) const;  // of one or both
  Ptr<AttackResult> GetAttackResult(const Unit& srcUnit) const;
  Ptr<BattleStepData> cachedBattleStepData();  // the fight as a step, made when first asked for

  // The i-th defender, situation and result belong together. Only the first defender strikes back.
  Ref<Unit> attacker, locked;  // `locked`: who was aimed at
  std::vector<Ref<Unit>> defenders;
  Ptr<DamageArea> damageArea;
  bool isUltimate = false, isArea = false, isHeal = false, statusHeal = false;
  List<FightResult> resultList;
  FightSituations situationMap;

 private:
  void Reset();
  void readWeapon(const Weapon& weapon);
  void aim(Unit& srcUnit, Unit& tgtUnit);

  // Settling it.
  void settle(bool canAddStatusToOthers);
  void AnalysisFighting(bool canAddStatusToOthers);
  bool strikesBack(Unit& def) const;
  Ptr<FightSituation> CreateSituation(Unit& def, bool canAddStatusToOthers);
  void foreseeGround(FightSituation& s);
  void UpdateSituationInFight(bool canAddStatusToOthers);
  void GenerateRandomResult();
  void UpdateSituationPostRandomFight(bool canAddStatusToOthers);
  void GenerateFightResult();
  SkillResults executeSkills(Common::SkillType moment, FightSituation& s, SkillParameters& param,
                             bool isInFight);
  void RestoreAllUnitStatus();

  // Recorded ones.
  bool readStep(const BattleStepData& step, bool isShown);  // false when it lacks somebody
  bool PrePreviewFightByStepData(const BattleStepData& step);
  void SyncBattleAnalysisFighting(const BattleStepData& step, bool isShown);
  void ReplayAnalysisFighting(const BattleStepData& step);
  void playRecorded(std::function<void()> failed);

  Ptr<BattleStepData> GenerateStepData() const;
  StatusChanges StatusChangeMap;
  Ptr<BattleStepData> cachedStep;

  // Fight mode.
  void faceEachOther();
  bool PerpareFighting();  // false when nobody can be hit
  bool findDamageArea();
  void endWithoutFight(Ref<Unit> unit);  // which ends its action
  void StartFightMode();
  void EndFightMode();
  void SetUnitIndicators(bool b);
  void EndFighting();
  void tellOutcome();  // to those who stand: what the fight leaves on them, shown or not
  StartAttackResult outcome() const;

  // Playing it, one side's attack after the other.
  void cutIn(Unit& unit, std::function<void()> callback);
  void UnitFight(bool isAttack);
  Ref<Unit> striker() const;  // whose attack is being played
  Ptr<AttackResult> strikersResult() const;
  Ref<Unit> firstDefender() const { return defenders.empty() ? nullptr : defenders.front(); }
  Ptr<AttackResult> dueCounter() const;  // null when nobody strikes back
  void decideCounter();
  bool isCounter = false;
  size_t hurtCount = 0;

  // An ultimate ends once the player's own units that it felled have taken leave.
  void UltimateCompleted();
  std::vector<Ref<Unit>> falling() const;  // destroyed, but still on the map
  Ref<Unit> ultimateUnit;                  // whose ultimate is over

  // The player's units take leave one after the other, also of those that fall outside of fights.
  void ShowRetreatEffect();
  void UnitRetreated(Ref<Unit> u);
  std::vector<Ref<Unit>> retreatUnits;
  bool isRetreatEffectShow = false;

  // Pushes on what stalls, and in the end gives up.
  void watch(float seconds, void (FightManager::*expired)());
  void onAniTimeOut();
  void giveUp();
  int attackTimeOutCheckID = 0;

  Ref<CameraControl> camMover;
  Ref<BattleBase> battleMain;
};
