// A fight from its preview to its end.
#include "battle/combat/FightManager.h"

#include "battle/combat/DamageArea.h"
#include "battle/combat/StartAttackResult.h"
#include "battle/flow/BattleBase.h"
#include "battle/flow/BattleEvent.h"
#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"
#include "battle/units/Weapon.h"
#include "battle/view/camera/CameraControl.h"
#include "battle/view/models/ModelCombiner.h"
#include "core/async/HelpDelayer.h"

// Aims, settles, stages and closes a fight. Aiming drops the previous fight and collects the
// attacker, the aimed unit and whoever stands in the damage area; the analysis then fills
// `situationMap`, and a confirmation goes on to make `resultList` from it. Only after that do the
// units switch to fight mode and the camera moves. EndFighting() takes fight mode back, tells the
// survivors the outcome and empties the shared state. Init() has to run first, since it binds the
// battle and the camera used here.
COMPONENT(FightManager)

using State = BattleBase::BattleState;

void FightManager::Init() {
  camMover = CameraControl::instance;
  battleMain = BattleBase::instance;
}

// Units that have yet to take leave stay in their queue: without it they would never leave the map.
void FightManager::Reset() {
  // `damageArea` and the weapon flags outlast this. aim() overwrites them for the next fight, and
  // readStep() does so for a recorded one.
  hurtCount = 0;
  isCounter = false;
  attacker = locked = ultimateUnit = nullptr;
  defenders.clear();
  resultList.clear();
  situationMap.clear();
  StatusChangeMap.clear();
  cachedStep = nullptr;
}

// The flags describe the attacker's weapon for the whole fight, so `isArea` and `isHeal` still
// speak of the attack while a counter is played.
void FightManager::readWeapon(const Weapon& weapon) {
  isArea = weapon.isArea();
  isHeal = weapon.isHeal();
  isUltimate = weapon.isUltimate();
  statusHeal = weapon.statusHeal();
}

void FightManager::aim(Unit& srcUnit, Unit& tgtUnit) {
  Reset();
  attacker = &srcUnit;
  locked = &tgtUnit;
  damageArea = srcUnit.GetDamageArea(tgtUnit);
  // Without an area nobody is collected. `situationMap` then stays empty as well, and
  // PerpareFighting() turns the fight down.
  if (damageArea)
    for (const ValidTarget& target : damageArea->targets) defenders.push_back(target.unit);
  readWeapon(*srcUnit.GetCurWeapon());
}

void FightManager::UnitPreviewFight(bool isFromPlayer, Unit& srcUnit, Unit& tgtUnit) {
  battleMain->ChangeBattleState(State::ConfirmUnitTarget, false);
  aim(srcUnit, tgtUnit);
  // Nothing is drawn yet and `resultList` stays empty. A confirmation starts the analysis again
  // from the beginning, because the tile is committed by then.
  AnalysisFighting(false);
  if (isFromPlayer) srcUnit.HideActionDetail();  // nobody but the fighters stays lit up
  srcUnit.ShowDamageArea(damageArea);
  if (isFromPlayer) BattleEvent::FireFightPreviewedEvent();
}

// The panel still takes taps while it slides away, so that both answers may come twice.
void FightManager::UnitCancelFight() {
  // The first answer moves the battle out of ConfirmUnitTarget, and that is what turns a second
  // one away.
  if (battleMain->GetBattleState() != State::ConfirmUnitTarget || !attacker) return;
  battleMain->ChangeBattleState(State::OrderUnit, false);
  BattleEvent::FireFightCancelledEvent();
  attacker->ShowActionDetail();
  attacker->ShowMovePath();
}

// All is decided here, before anything moves. The draws keep their order: a battle that is taken up again has
// the same ones.
void FightManager::UnitConfirmFight() {
  if (battleMain->GetBattleState() != State::ConfirmUnitTarget || !attacker) return;
  battleMain->ChangeBattleState(State::UnitFight, false);
  // Has to come before settle(true), which takes the tile as committed and no longer foresees the
  // ground.
  attacker->ConfirmAttack();
  settle(true);
  RestoreAllUnitStatus();
  if (!PerpareFighting()) endWithoutFight(attacker);
}

void FightManager::settleUnseen(Unit& srcUnit, Unit& tgtUnit) {
  aim(srcUnit, tgtUnit);
  settle(false);
}

// The order matters: the skills after the draws read `AtkRandomResult` of each situation, so the
// draws must have been made, and the results come last to take in what those skills changed.
void FightManager::settle(bool canAddStatusToOthers) {
  AnalysisFighting(canAddStatusToOthers);
  UpdateSituationInFight(canAddStatusToOthers);
  GenerateRandomResult();
  UpdateSituationPostRandomFight(canAddStatusToOthers);
  GenerateFightResult();
}

// The unit is passed by value because UnitConfirmFight() hands in `attacker`, which Reset() sets
// to null before the unit ends its action.
void FightManager::endWithoutFight(Ref<Unit> unit) {
  Reset();
  if (unit) unit->ConfirmAction();
}

// An empty `situationMap` also covers a recorded step that could not be read. The caller decides
// what a refusal leads to.
bool FightManager::PerpareFighting() {
  if (!attacker || situationMap.empty()) return false;
  ModelCombiner::SwitchUnitToFight(*attacker);
  if (!findDamageArea()) {
    Debug::LogError("no damageArea");
    return false;
  }
  for (const auto& def : defenders) ModelCombiner::SwitchUnitToFight(*def);
  faceEachOther();
  StartFightMode();
  return true;
}

void FightManager::faceEachOther() {
  // Takes the first tile of the area, so findDamageArea() must have returned true before.
  attacker->PerpareFight(*damageArea->area.front());
  for (const auto& def : defenders) def->PerpareFight(*attacker->node);
}

// A recorded fight starts without an area, so the attacker's targets are worked out here and the
// area towards the first defender is taken. There must be at least one defender.
bool FightManager::findDamageArea() {
  const auto isKnown = [this] { return damageArea && !damageArea->area.empty(); };
  if (isKnown()) return true;
  attacker->CalcValidTarget(true);
  damageArea = attacker->GetDamageArea(*firstDefender());
  return isKnown();
}

void FightManager::StartFightMode() {
  const Ref<TileNode> from = attacker->node;
  Ref<TileNode> to = firstDefender()->node;
  if (isArea) {
    to = damageArea->lastNode ? damageArea->lastNode : locked->node;
  } else {
    attacker->EnableUnitCollider(true);
    firstDefender()->EnableUnitCollider(true);
  }
  const engine::Vec3 start = from->object().position(), way = to->object().position() - start;
  // The camera gets the midpoint between both tiles and a figure that grows with their distance.
  // At a tile distance of 3 and positions 4 units apart it is (3 - 1) * 3 + 4 * 0.5 = 8; at a tile
  // distance of 1 only half the way remains.
  camMover->PlayFightMode(start + way * 0.5f,
                          static_cast<float>(from->GetTileNodeDistance(*to) - 1) * 3 + length(way) * 0.5f);
  SetUnitIndicators(false);
  BattleEvent::FireStartFightModeEvent();
}

void FightManager::SetUnitIndicators(bool b) {
  if (attacker) attacker->SetIndicatorEnable(b);
  for (const auto& def : defenders)
    if (def) def->SetIndicatorEnable(b);
}

void FightManager::EndFightMode() {
  if (attacker) attacker->EnableUnitCollider(false);
  if (!isArea && firstDefender()) firstDefender()->EnableUnitCollider(false);
  SetUnitIndicators(true);
  camMover->EndFightMode(attacker && !attacker->IsDead());
  BattleEvent::FireEndFightModeEvent();
}

void FightManager::EndFighting() {
  // Otherwise the timer of the last strike would still run out and push on a fight that is over.
  HelpDelayer::Instance()->StopDelayDo(attackTimeOutCheckID);
  EndFightMode();
  if (attacker && !attacker->IsDead()) ModelCombiner::SwitchUnitToComplete(*attacker);
  tellOutcome();
  for (const auto& def : defenders) {
    if (!def || def->IsDead()) continue;
    if (def->isActed)
      ModelCombiner::SwitchUnitToComplete(*def);
    else
      ModelCombiner::SwitchUnitToNormal(*def);
  }
  battleMain->EndFight();
  BattleEvent::FireFightEndedEvent();
  Reset();
}

void FightManager::tellOutcome() {
  // Worked out once before anybody is told, so that all hear the same, whatever AttackEnded()
  // changes. It reads `situationMap` and so needs to run before Reset().
  const StartAttackResult result = outcome();
  if (attacker && !attacker->IsDead()) attacker->AttackEnded(result);
  for (const auto& def : defenders)
    if (def && !def->IsDead()) def->DefendEnded(result);
}

StartAttackResult FightManager::outcome() const {
  StartAttackResult result;
  // The merged draws may cover several defenders, so they are not assigned to one pair of units.
  result.AtkRandomResult.setAtkDef(-1, -1);
  for (const auto& [uid, s] : situationMap) {
    if (s->AtkRandomResult) result.AtkRandomResult.merge(*s->AtkRandomResult);
    if (s->DefRandomResult) result.DefRandomResult.push_back(*s->DefRandomResult);
    // A unit that is gone counts as dead. Of two defenders 7 and 9 of which 9 fell, only 9 gets an
    // entry; 7 is simply absent.
    if (!s->def || s->def->IsDead()) result.targetsDie[uid] = true;
  }
  result.AtkDie = !attacker || attacker->IsDead();
  return result;
}
