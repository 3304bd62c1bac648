// How a fight turns out, and its record as a step.
#include "battle/combat/BattleStepCommon.h"
#include "battle/combat/FightManager.h"
#include "battle/combat/Strike.h"
#include "battle/flow/BattleBase.h"
#include "battle/flow/BattleEvent.h"
#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"
#include "battle/units/Weapon.h"
#include "wire/battle/battle.h"

// The draws are kept in each situation, apart from the damage computed from them.
// GenerateFightResult dereferences them, so this has to run first; DefRandomResult is drawn only
// where there is a counter.
void FightManager::GenerateRandomResult() {
  for (const auto& [uid, s] : situationMap) {
    s->AtkRandomResult = Strike::ofAttacker(*s).GenerateAttackRandomResult();
    if (s->defCounter) s->DefRandomResult = Strike::ofDefender(*s).GenerateAttackRandomResult();
  }
}

// Turns the stored draws into one FightResult for each situation, in the order of situationMap.
// Clearing resultList first makes a second call replace the results instead of adding to them.
void FightManager::GenerateFightResult() {
  resultList.clear();
  int32_t dealt = 0, returned = 0;
  for (const auto& [uid, s] : situationMap) {
    auto result = make<FightResult>({.atk = s->atk, .def = s->def});
    result->atkResult = Strike::ofAttacker(*s).GenerateAttackResult(*s->AtkRandomResult);
    if (s->defCounter) result->defResult = Strike::ofDefender(*s).GenerateAttackResult(*s->DefRandomResult);
    if (const auto& attack = result->atkResult) {
      // The situation takes preditDamage, replacing the product from RecordDamage, while the sums
      // for the maximum take realDamage.
      s->atkFinalDamage = attack->preditDamage;
      dealt += attack->realDamage;
    }
    if (const auto& counter = result->defResult) {
      s->defFinalDamage = counter->preditDamage;
      returned += counter->realDamage;
    }
    resultList.push_back(result);
  }
  // Only what the player's side did counts. If a player unit deals 300 and 200 to two defenders,
  // 500 is reported, whatever the counters returned.
  if (attacker->side == Common::Side::Player)
    battleMain->UpdateMaxDamage(dealt);
  else if (firstDefender() && firstDefender()->side == Common::Side::Player)
    battleMain->UpdateMaxDamage(returned);
  // Merged before the event goes out, so that its listeners already find the outcome in
  // StatusChangeMap.
  StatusChangeMap.mergeResults(resultList);
  BattleEvent::FireUnitAttackEvent(*attacker, resultList);
}

// A null argument matches any unit on that side, but two nulls give an empty list, not all
// results.
List<FightResult> FightManager::FindFightResults(Ref<Unit> atk, Ref<Unit> def) const {
  List<FightResult> found;
  if (!atk && !def) return found;
  for (const auto& result : resultList)
    if ((!atk || result->atk == atk) && (!def || result->def == def)) found.push_back(result);
  return found;
}

// For the attacker this is its attack on the first defender only. Null means no results, a unit
// outside the fight or a defender that did not counter.
Ptr<AttackResult> FightManager::GetAttackResult(const Unit& srcUnit) const {
  if (resultList.empty()) return nullptr;
  if (attacker == &srcUnit) return resultList.front()->atkResult;
  for (const auto& result : resultList)
    if (result->def == &srcUnit) return result->defResult;
  return nullptr;
}

// Built at the first call and then shared, so later changes to the situations do not reach a step
// that is already cached.
Ptr<BattleStepData> FightManager::cachedBattleStepData() {
  if (!cachedStep) cachedStep = GenerateStepData();
  return cachedStep;
}

Ptr<BattleStepData> FightManager::GenerateStepData() const {
  auto step = make<BattleStepData>();
  const auto weaponOf = [](const Ref<Unit>& unit) { return unit ? unit->GetCurWeapon() : nullptr; };
  if (attacker) {
    const Ref<Weapon> weapon = weaponOf(attacker);
    step->battleUnitID = BattleStepCommon::ownRecordID(attacker->uid);
    step->attackers = {step->battleUnitID};
    step->attackersWeapon_ID = {weapon ? weapon->wID : 0};
    step->attackersWeapon_Index = {weapon ? weapon->wIndex : 0};
    if (const Ref<TileNode> tile = attacker->curNode) {
      step->moveto_pos_x = static_cast<uint8_t>(tile->gridX);
      step->moveto_pos_y = static_cast<uint8_t>(tile->gridY);
    }
  }
  // The three defender lists grow together, so one position means one defender in all of them. The
  // ID comes from the map's key, which is there even when the unit is null; its weapon is then
  // recorded as 0.
  for (const auto& [uid, s] : situationMap) {  // some of them may be gone by now
    const Ref<Weapon> weapon = weaponOf(s->def);
    step->defeners.push_back(BattleStepCommon::ownRecordID(uid));
    step->defenersWeapon_ID.push_back(weapon ? weapon->wID : 0);
    step->defenersWeapon_Index.push_back(weapon ? weapon->wIndex : 0);
    // The first defender with an ID other than 0 becomes the target, and later ones leave it
    // alone.
    if (step->targetUnitID == 0) step->targetUnitID = step->defeners.back();
  }
  step->status = StatusChangeMap.list();
  return step;
}
