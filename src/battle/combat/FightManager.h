// Fights of the battle: one attack or heal, at one unit or at all in an area, with the counter.
//
// A preview shows the numbers. The confirmation settles the whole fight at once; then the camera closes in
// and the units play it, calling back here for each shot and each end. Synchronous battles and replays play
// recorded steps the same way. It is a component of the battle's common scene.
#pragma once

#include "battle/combat/FightResult.h"
#include "battle/combat/FightSituation.h"
#include "core/async/OnePerScene.h"

#include <functional>
#include <string>
#include <vector>

class BattleBase;
class CameraControl;
struct BattleStepData;
struct DamageArea;

class FightManager : public OnePerScene<FightManager> {
 public:
  static constexpr float REPLAY_DELAY = 0.2f;

  void Init();  // binds it to the battle and its camera

  // Asked by the player, and by units that act themselves, which confirm at once.
  void UnitPreviewFight(bool isFromPlayer, Unit& srcUnit, Unit& tgtUnit);
  void UnitCancelFight();
  void UnitConfirmFight();

  // Recorded steps.
  void SyncBattlePreviewFight(const BattleStepData& stepData);
  void ReplayUnitPreviewFight(const BattleStepData& stepData);

  void StartFighting();  // called by the camera when it has closed in

  // Called by the units as they play it.
  void UnitFired(Unit& atk, Ref<Unit> def, int32_t fireIndex, const std::string& dEffectID,
                 const std::string& dSoundID);
  void UnitAttacked(Unit& u);
  void UnitHurt(Unit& u);
  void UnitUltimateFired(Unit& srcUnit, Ref<Unit> target);
  void UnitUltimateCompleted(Unit& srcUnit);
  void UnitRetreat(Unit& src);

  List<FightResult> FindFightResults(Ref<Unit> atk, Ref<Unit> def) const;  // of one or both
  Ptr<AttackResult> GetAttackResult(const Unit& srcUnit) const;
  Ptr<BattleStepData> cachedBattleStepData();  // the fight as a step, made when first asked for

  Ref<Unit> attacker, locked;  // `locked`: who was aimed at
  std::vector<Ref<Unit>> defenders;
  Ptr<DamageArea> damageArea;
  bool isUltimate = false, isArea = false, isHeal = false, statusHeal = false;
  List<FightResult> resultList;
  FightSituations situationMap;

 private:
  Ref<CameraControl> camMover;
  Ref<BattleBase> battleMain;
};
