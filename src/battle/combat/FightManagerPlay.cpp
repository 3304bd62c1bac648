// A settled fight as it is played: shots, the counter, ultimates, and units that take leave.
#include "battle/combat/DamageArea.h"
#include "battle/combat/FightManager.h"
#include "battle/flow/BattleBase.h"
#include "battle/flow/BattleEvent.h"
#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitInfo.h"
#include "battle/view/banners/CutInEffect.h"
#include "battle/view/banners/UnitRetreatEffect.h"
#include "battle/view/camera/CameraControl.h"
#include "core/Debug.h"
#include "core/async/HelpDelayer.h"
#include "core/async/OwnedAction.h"
#include "robots/models/RobotAnimDefine.h"
#include "wire/master/pilots.h"

using AniEvents = Unit::AniEvents;

// Plays the settled results as a chain of callbacks. UnitFight() starts one side's strike, the
// units report shots and ends back, and the last report leads either to the counter or to
// EndFighting(). `isCounter` tells whose strike is running, and calls about shots from the other
// side are dropped. An ultimate ends by its own report instead of by the hurt ones, and waits for
// the player's fallen units, whose farewells are shown one at a time. A timer set with each strike
// makes overdue calls itself, and a second one ends the fight.
Ref<Unit> FightManager::striker() const { return isCounter ? firstDefender() : attacker; }

// In an area the first result speaks for the whole attack. Null means that there are no results,
// or no counter while one is asked for.
Ptr<AttackResult> FightManager::strikersResult() const {
  if (resultList.empty()) return nullptr;
  return isCounter ? resultList.front()->defResult : resultList.front()->atkResult;
}

void FightManager::StartFighting() {
  const Ptr<AttackResult> attack = strikersResult();
  if (!attack || !attacker) return EndFighting();
  // An attack on an area starts without a banner, even when it is critical or an ultimate.
  if (!isArea && (attack->isCri || attack->isUltimate))
    cutIn(*attacker, [this] { UnitFight(true); });
  else
    UnitFight(true);
}

void FightManager::cutIn(Unit& unit, std::function<void()> callback) {
  BattleEvent::FireCutInStartedEvent();
  const UnitInfo& info = *unit.unitInfo;
  CutInEffect::ShowEffect(unit.owner, info.pilotID(), info.CVID(), OwnedAction(this, std::move(callback)));
}

void FightManager::UnitFight(bool isAttack) {
  Debug::Log("UnitFight:", isAttack);
  // Must be set first, because striker() and strikersResult() below go by it.
  isCounter = !isAttack;
  BattleEvent::FireStrikeStartedEvent(isCounter, strikersResult()->isUltimate);
  if (isAttack) {
    std::vector<Ref<Unit>> targets;
    for (const auto& result : resultList) {
      if (!result->def) continue;
      // The defenders are told before the attacker starts, each with its own miss: in an area one
      // may evade while another is hit.
      result->def->StartDefend(result->atkResult->isMiss);
      targets.push_back(result->def);
    }
    attacker->StartAttack(*damageArea->area.front(), targets);
  } else {
    attacker->StartDefend(strikersResult()->isMiss);
    firstDefender()->StartAttack(*attacker->node, {attacker});
  }
  // Leaves ample time: an animation of 2 seconds gives 4 * 2 + 5 = 13 seconds before the strike is
  // pushed on.
  watch(4 * striker()->getAnimateLength(RobotAnimDefine::ANIM_OVERRIDE_ATTACK) + 5,
        &FightManager::onAniTimeOut);
}

// Shots. Whoever has taken its last one is passed over, so that nothing hits twice when a stalled attack is
// pushed on.

void FightManager::UnitFired(Unit& atk, Ref<Unit> def, int32_t fireIndex, const std::string& dEffectID,
                             const std::string& dSoundID) {
  Debug::Log("UnitFired:atk = ", atk.name(), " | def = ", def ? def->name() : "",
             " | fireIndex = ", fireIndex);
  // A late shot of the attacker that arrives during the counter ends here.
  if (striker() != &atk) return;
  const auto land = [&](const Ref<Unit>& on, AttackResult& result) {
    if (!on || on->HasTakenAll()) return;
    result.hurtEffectID = dEffectID;
    // The effects come with the shot, so they are put into the result before the unit reads it.
    result.hurtSoundID = dSoundID;
    if (result.isHeal) return on->DoHeal(result, fireIndex);
    if (!result.isMiss) camMover->Shake();
    on->DoHurt(result, fireIndex);
  };
  // A counter hits the attacker alone, whatever else stands in its area.
  if (isCounter) {
    if (!def || def == attacker) land(attacker, *strikersResult());
    return;
  }
  for (const auto& result : FindFightResults(attacker, def)) land(result->def, *result->atkResult);
}

void FightManager::UnitAttacked(Unit&) {}

void FightManager::UnitHurt(Unit& u) {
  BattleEvent::FireUnitTookAllEvent(u);
  Debug::LogWarning("UnitHurt :", u.name());
  const bool byUltimate = strikersResult() && strikersResult()->isUltimate;
  if (isCounter) {
    if (attacker != &u) return;
    // In a counter the first defender gets the credit, as the only one who strikes back.
    if (u.IsDead() && firstDefender()) battleMain->UpdateUnitDestroyRecord(*firstDefender());
    if (byUltimate)
      Debug::LogWarning("UnitHurt fail1:", byUltimate, "s:", Debug::callStack);
    else
      EndFighting();
    return;
  }
  // Units that fall outside of this fight pass through here too, by way of UnitRetreated(), and
  // must not be counted.
  if (std::ranges::find(defenders, Ref<Unit>(&u)) == defenders.end()) return;
  if (byUltimate) return Debug::LogWarning("UnitHurt fail2:", byUltimate, "s:", Debug::callStack);
  if (u.IsDead()) battleMain->UpdateUnitDestroyRecord(*attacker);
  // With three defenders the third report goes on to the counter. The count must be met exactly,
  // so each defender may stand in the list once and report once.
  if (++hurtCount == defenders.size()) decideCounter();
}

Ptr<AttackResult> FightManager::dueCounter() const {
  const Ref<Unit> def = firstDefender();
  // Looks at the defender as it is now, so the attack must have been taken in full before this is
  // asked. A `weaponIndex` of -1 means no counter.
  if (isArea || isHeal || !def || def->IsDead() || resultList.empty()) return nullptr;
  const Ptr<AttackResult> counter = resultList.front()->defResult;
  return counter && counter->weaponIndex != -1 ? counter : nullptr;
}

void FightManager::decideCounter() {
  const Ref<Unit> def = firstDefender();
  const Ptr<AttackResult> counter = dueCounter();
  if (!counter) return EndFighting();
  // The weapon is set up before the banner and the strike, both of which follow from the same
  // result.
  def->SetupAttack(counter->weaponIndex, *attacker);
  if (!counter->isUltimate && !counter->isCri) return UnitFight(false);
  cutIn(*def, [this] { UnitFight(false); });
}

// Ultimates.

void FightManager::UnitUltimateFired(Unit& srcUnit, Ref<Unit> target) {
  Debug::Log("UnitUltimateFired:", srcUnit.name());
  srcUnit.waitingEvent = AniEvents::WeaponReady;
  if (striker() != &srcUnit || !target || target->HasTakenAll()) return;
  if (isCounter) {
    if (target == attacker) target->DoUltimateHurt(*strikersResult());
    return;
  }
  const auto results = FindFightResults(attacker, target);
  if (!results.empty()) target->DoUltimateHurt(*results.front()->atkResult);
}

void FightManager::UnitUltimateCompleted(Unit& srcUnit) {
  if (striker() != &srcUnit) return;
  ultimateUnit = &srcUnit;
  UltimateCompleted();
}

void FightManager::UltimateCompleted() {
  const auto isOwn = [](const Ref<Unit>& unit) { return unit->owner == Common::Owner::Self; };
  // Called when the ultimate is over and again after each farewell; whichever call finds nothing
  // left to wait for goes on. Fallen units of other owners do not hold it up.
  if (!ultimateUnit || isRetreatEffectShow || std::ranges::any_of(falling(), isOwn)) return;
  Debug::Log("UltimateCompleted");
  // Emptying `ultimateUnit` makes sure that a further call does not end the same ultimate twice.
  std::exchange(ultimateUnit, nullptr)->waitingEvent = AniEvents::ActionComplete;
  if (isCounter)
    EndFighting();
  else
    decideCounter();
}

// Includes the attacker, whom a counter may have felled. The list is a copy, so callers can remove
// units while walking through it.
std::vector<Ref<Unit>> FightManager::falling() const {
  std::vector<Ref<Unit>> units = defenders;
  units.push_back(attacker);
  std::erase_if(units, [this](const Ref<Unit>& unit) {
    return !unit || !unit->IsDead() || !battleMain->GetUnit(unit->uid);
  });
  return units;
}

// Taking leave.

void FightManager::UnitRetreat(Unit& src) {
  // A unit that reports again while it still waits is not queued twice.
  if (std::ranges::find(retreatUnits, Ref<Unit>(&src)) == retreatUnits.end()) retreatUnits.push_back(&src);
  ShowRetreatEffect();
}

void FightManager::ShowRetreatEffect() {
  std::erase(retreatUnits, nullptr);
  if (isRetreatEffectShow || retreatUnits.empty()) return;
  Debug::Log("ShowRetreatEffect");
  const Ref<Unit> unit = retreatUnits.front();
  // Leaves the queue before its banner shows; from here on the callback holds the unit.
  retreatUnits.erase(retreatUnits.begin());
  isRetreatEffectShow = true;
  const UnitInfo& info = *unit->unitInfo;
  UnitRetreatEffect::ShowEffect(info.pilotID(), info.pilotName(),
                                info.pilotData ? info.pilotData->Talk08Des : std::string(), info.CVID(),
                                OwnedAction(this, [this, unit] { UnitRetreated(unit); }));
}

void FightManager::UnitRetreated(Ref<Unit> u) {
  Debug::Log("UnitRetreated");
  // Cleared first, since the calls below ask whether a banner is showing.
  isRetreatEffectShow = false;
  if (u) {
    UnitHurt(*u);
    u->UnitDead();
  }
  // The next farewell starts before the ultimate is asked about, so that its flag keeps
  // UltimateCompleted() waiting.
  ShowRetreatEffect();
  UltimateCompleted();
}

// Stalled animations. A banner takes its time, whatever the fight waits for.

void FightManager::watch(float seconds, void (FightManager::*expired)()) {
  // One timer serves the whole fight, and each new wait replaces the one before.
  HelpDelayer::Instance()->StopDelayDo(attackTimeOutCheckID);
  attackTimeOutCheckID = HelpDelayer::Instance()->SafeDelayDo(this, seconds, [this, seconds, expired] {
    if (isRetreatEffectShow)
      watch(seconds, expired);
    else
      (this->*expired)();
  });
}

// Makes the calls that have not come, from the first one on.
void FightManager::onAniTimeOut() {
  Debug::LogError(" onAniTimeOut");
  // Set before the calls below, because they may end the fight: EndFighting() then stops this
  // timer, whereas one set afterwards would outlive it.
  watch(20, &FightManager::giveUp);
  const Ref<Unit> unit = striker();
  if (!unit) return;
  // Kept in a local, like the unit, since the calls below may reset the fight.
  const bool byUltimate = strikersResult()->isUltimate;
  const std::string step = byUltimate ? " onAniTimeOutU case  (int)" : " onAniTimeOut case  (int)";
  // The cases fall through on purpose. If WeaponFired is what is missing, the last shot (-1) is
  // made and then the completion, but OnWeaponReady() is not called again.
  switch (unit->waitingEvent) {
    case AniEvents::WeaponReady:
      Debug::LogError(step, "WeaponReady");
      unit->OnWeaponReady();
      [[fallthrough]];
    case AniEvents::WeaponFired:
      Debug::LogError(step, "WeaponFired");
      if (!byUltimate)
        unit->OnWeaponFired(-1);
      else
        for (const auto& target : isCounter ? std::vector{attacker} : defenders)
          UnitUltimateFired(*unit, target);
      [[fallthrough]];
    case AniEvents::ActionComplete:
      Debug::LogError(step, "ActionComplete");
      if (byUltimate) {
        camMover->StopUltimateMode();
        UnitUltimateCompleted(*unit);
      } else {
        unit->OnAttackCompleted();
      }
      break;
    case AniEvents::None:
      Debug::LogError(step, "all finish");
  }
  unit->waitingEvent = AniEvents::None;
}

void FightManager::giveUp() {
  Debug::LogError(" onAniTimeOut 2(StopUltimateMode)");
  camMover->StopUltimateMode();
  for (const auto& unit : falling()) unit->OnDownCompleted();  // or they would never leave the map
  if (!defenders.empty()) EndFighting();                       // unless that has ended it
}
