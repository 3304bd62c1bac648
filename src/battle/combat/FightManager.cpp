#include "battle/combat/FightManager.h"

#include "battle/combat/DamageArea.h"
#include "battle/flow/BattleBase.h"
#include "battle/units/Unit.h"
#include "battle/view/camera/CameraControl.h"
#include "wire/battle/battle.h"

COMPONENT(FightManager)

void FightManager::Init() {
  camMover = CameraControl::instance;
  battleMain = BattleBase::instance;
}

void FightManager::UnitPreviewFight(bool, Unit&, Unit&) {}
void FightManager::UnitCancelFight() {}
void FightManager::UnitConfirmFight() {}

void FightManager::SyncBattlePreviewFight(const BattleStepData&) {}
void FightManager::ReplayUnitPreviewFight(const BattleStepData&) {}

void FightManager::StartFighting() {}

void FightManager::UnitFired(Unit&, Ref<Unit>, int32_t, const std::string&, const std::string&) {}
void FightManager::UnitAttacked(Unit&) {}
void FightManager::UnitHurt(Unit&) {}
void FightManager::UnitUltimateFired(Unit&, Ref<Unit>) {}
void FightManager::UnitUltimateCompleted(Unit&) {}
void FightManager::UnitRetreat(Unit&) {}

List<FightResult> FightManager::FindFightResults(Ref<Unit>, Ref<Unit>) const { return {}; }
Ptr<AttackResult> FightManager::GetAttackResult(const Unit&) const { return nullptr; }
Ptr<BattleStepData> FightManager::cachedBattleStepData() { return make<BattleStepData>(); }
