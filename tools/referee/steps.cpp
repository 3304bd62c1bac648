/*
 * Turns a unit's place on the board, or a fight already settled, into the step that goes into the
 * record. The shorter stepOf makes the frame of a step, and the longer one starts from it and adds
 * a status for each defender in the fight's list of results. What the attacker suffers in return
 * is gathered in a status of its own, which comes last. Everything is read from the units as they
 * stand, so a step has to be made before they change.
 */
#include "tools/referee/steps.h"

#include "battle/combat/BattleStepCommon.h"
#include "battle/combat/FightManager.h"
#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"
#include "battle/units/Weapon.h"

namespace {

uint8_t idOf(const Unit& unit) { return static_cast<uint8_t>(unit.uid); }
int32_t weaponOf(const Unit& unit, int32_t slot) {
  const Ref<Weapon> weapon = unit.GetWeapon(slot);
  return weapon ? weapon->wID : 0;
}

// Clients run these again. Those that follow the draws they leave out.
std::vector<int32_t> repeatable(Unit& unit, const std::vector<int32_t>& skills) {
  // An id the unit has no skill for is dropped as well.
  std::vector<int32_t> found;
  for (const int32_t id : skills)
    if (const Ptr<Skill> skill = unit.GetSkill(id);
        skill && skill->type != Common::SkillType::PostFightRandom)
      found.push_back(id);
  return found;
}

// Losses are negative: two hits of 7 and 5 give -7 and -5, and their total stands in
// result.realDamage. hpChanges and hitFlags grow together, one entry for each hit, so equal
// indices belong to the same hit.
void addHits(BattleStatusChange& change, const AttackResult& result) {
  const int32_t sign = result.isHeal ? 1 : -1;
  for (const auto& shot : result.hits)
    for (const HitResult& hit : shot) {
      change.hpChanges.push_back(sign * hit.realDamage);
      // A block belongs to the whole result, so each of its hits carries that flag.
      change.hitFlags.push_back(static_cast<uint8_t>(!hit.isMiss << BattleStepCommon::hitFlag |
                                                     hit.isCri << BattleStepCommon::criFlag |
                                                     result.isBlocked << BattleStepCommon::blockFlag));
    }
  change.status_ID = result.abnormalStatus;
  change.finalHpChanges = change.finalDamge = sign * result.realDamage;
}

// Then it does not strike back, whatever has been drawn.
bool isFelled(const Unit& unit, const Ptr<AttackResult>& by) {
  // With 20 HP left, 20 damage fells and 19 does not. This holds only while curHP is still that
  // from before the blow.
  return by && !by->isHeal && by->realDamage >= unit.curHP;
}

}  // namespace

Ptr<BattleStepData> stepOf(const Unit& unit) {
  return make<BattleStepData>({.battleUnitID = idOf(unit),
                               .moveto_pos_x = static_cast<uint8_t>(unit.curNode->gridX),
                               .moveto_pos_y = static_cast<uint8_t>(unit.curNode->gridY),
                               .attackersWeapon_Index = {unit.equipIndex}});
}

// The first defender alone strikes back.
Ptr<BattleStepData> stepOf(const Unit& unit, const FightManager& fight) {
  auto step = stepOf(unit);
  step->attackers = {idOf(unit)};
  step->attackersWeapon_ID = {weaponOf(unit, unit.equipIndex)};
  const auto own = make<BattleStatusChange>({.battleUnitID = idOf(unit)});
  for (const auto& result : fight.resultList) {
    Unit& def = *result->def;
    // Each defender needs its entry in situationMap, for the iterator is used unchecked.
    const FightSituation& s = **fight.situationMap.find(def.uid);
    const auto hit =
        make<BattleStatusChange>({.active_Skill_ID = repeatable(def, s.defActiveSkillIDs),
                                  .battleUnitID = idOf(def),
                                  .preHitRate = s.atkPreditHit,
                                  .preDamage = s.atkPreditDamage,
                                  .finalHitRate = s.AtkRandomResult->hitRate});  // as it was drawn
    if (result->atkResult) addHits(*hit, *result->atkResult);
    step->defeners.push_back(idOf(def));
    step->defenersWeapon_Index.push_back(s.defWeapon);
    step->defenersWeapon_ID.push_back(weaponOf(def, s.defWeapon));
    step->status.push_back(hit);
    // Zero means that no defender has been taken yet. Later ones stop here, so they add nothing to
    // the attacker's status.
    if (step->targetUnitID != 0) continue;
    step->targetUnitID = idOf(def);
    // Taken before the check below, so the attacker's skills are recorded even when nothing
    // strikes back.
    own->active_Skill_ID = repeatable(*result->atk, s.atkActiveSkillIDs);
    if (!result->defResult || isFelled(def, result->atkResult)) continue;
    addHits(*own, *result->defResult);
    own->preHitRate = s.defPreditHit;
    own->preDamage = s.defPreditDamage;
    own->finalHitRate = s.DefRandomResult->hitRate;
  }
  if (!own->active_Skill_ID.empty() || !own->hpChanges.empty()) step->status.push_back(own);
  return step;
}
