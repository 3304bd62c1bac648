// What a fight is worked out from: a situation for each defender, and the skills that change it.
#include "battle/combat/FightManager.h"
#include "battle/combat/StartAttackResult.h"
#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitData.h"
#include "battle/units/Weapon.h"

using Common::SkillType;

// Builds one situation per defender and lets the skills of both sides change it in rounds. The
// first round runs before the fight and serves the preview too; a settled fight adds a round in
// the fight and, once the draws are made, one after them. Each round runs the attacker's skills
// before the defender's, then has the situation process its figures again. The two later rounds
// also gather their changes in `StatusChangeMap`, which is cleared here together with the cached
// step.
void FightManager::AnalysisFighting(bool canAddStatusToOthers) {
  situationMap.clear();
  StatusChangeMap.clear();
  cachedStep = nullptr;
  for (const auto& def : defenders) situationMap.set(def->uid, CreateSituation(*def, canAddStatusToOthers));
}

bool FightManager::strikesBack(Unit& def) const {
  const Ref<Weapon> attack = attacker->GetCurWeapon(), counter = def.GetCurWeapon();
  // The range is measured between the `curNode` of both, so during a preview it counts from the
  // tile that the attacker is trying out. A defender without a weapon never strikes back.
  return counter && attack->canDefCounter() && counter->canCounter() && counter->isReady() &&
         counter->CanTarget(*def.curNode, *attacker->curNode) && !counter->isHeal() && !attack->isArea();
}

Ptr<FightSituation> FightManager::CreateSituation(Unit& def, bool canAddStatusToOthers) {
  auto s = make<FightSituation>();
  s->atk = attacker;
  s->def = &def;
  s->defCounter = strikesBack(def);
  s->atkWeapon = attacker->equipIndex;
  s->defWeapon = def.equipIndex;
  // Both lists start out alike. Skills work on the first, while the second keeps the starting
  // point that RestoreUnitStatus() is given later.
  for (StatusList* list : {&s->atkStatus, &s->orgAtkStatus})
    list->AddStatusList(*attacker, attacker->GetCurWeapon());
  for (StatusList* list : {&s->defStatus, &s->orgDefStatus}) list->AddStatusList(def, def.GetCurWeapon());
  if (!canAddStatusToOthers) foreseeGround(*s);  // else the fight is confirmed, and the tile committed
  for (const bool isAttacker : {true, false}) {
    SkillParameters param = fightSkillParameters(*s, isAttacker);
    executeSkills(SkillType::Pre_Fight, *s, param, canAddStatusToOthers);
  }
  s->Process();
  s->RecordDamage();
  return s;
}

// Until it is confirmed the attacker has only tried out its tile, but it will fight as one who stands there.
void FightManager::foreseeGround(FightSituation& s) {
  attacker->foreseeGround(s.atkStatus);
  if (attacker->curNode == attacker->node) return;
  SkillParameters param = fightSkillParameters(s, true);
  executeSkills(SkillType::Landform, s, param, false);
  // This holds only because it runs before the Pre_Fight skills; later it would drop their IDs as
  // well.
  s.atkActiveSkillIDs.clear();  // they are no part of the fight
}

void FightManager::UpdateSituationInFight(bool canAddStatusToOthers) {
  for (const auto& [uid, s] : situationMap) {
    // Must come before the In_Fight skills and Process(), which change the figures.
    s->BackupPredit();
    for (const bool isAttacker : {true, false}) {
      // Built anew for each side, so the defender's skills already meet a situation that the
      // attacker's have changed.
      SkillParameters param = fightSkillParameters(*s, isAttacker);
      param.bonusRate = (isAttacker ? s->atkStatus : s->defStatus).statusBonus->pilotSkillRate;
      StatusChangeMap.mergeSkills(executeSkills(SkillType::In_Fight, *s, param, canAddStatusToOthers));
    }
    s->Process();
    StatusChangeMap.mergeFigures(*s);
  }
}

// These see both units as they are in this fight, and how the attacker's draws went.
void FightManager::UpdateSituationPostRandomFight(bool canAddStatusToOthers) {
  for (const auto& [uid, s] : situationMap) {
    // The views are filled from clones, so they keep the state before this round. They and `draws`
    // live for one pass of the loop, and the parameters point into them.
    UnitData atkView, defView;
    atkView.InitForm(*s->atk, s->atkStatus.Clone());
    defView.InitForm(*s->def, s->defStatus.Clone());
    StartAttackResult draws;
    draws.AtkRandomResult = *s->AtkRandomResult;

    SkillParameters ofAttacker = fightSkillParameters(*s, true), ofDefender = fightSkillParameters(*s, false);
    ofAttacker.self = ofDefender.target = &atkView;
    ofAttacker.target = ofDefender.self = &defView;
    // Without a counter the defender's weapon plays no part, and both sides are shown none.
    if (!s->defCounter) ofAttacker.targetWeapon = ofDefender.selfWeapon = nullptr;
    ofAttacker.attackResult = ofDefender.attackResult = &draws;
    ofAttacker.bonusRate = s->atkStatus.statusBonus->pilotSkillRate;
    ofDefender.bonusRate = s->defStatus.statusBonus->pilotSkillRate;
    for (SkillParameters* param : {&ofAttacker, &ofDefender})
      StatusChangeMap.mergeSkills(
          executeSkills(SkillType::PostFightRandom, *s, *param, canAddStatusToOthers));
    s->Process();
    StatusChangeMap.mergeFigures(*s);
  }
}

// Runs one side's skills and works their results into the situation. They are also returned for
// `StatusChangeMap`; the Pre_Fight and Landform calls leave them unused.
SkillResults FightManager::executeSkills(SkillType moment, FightSituation& s, SkillParameters& param,
                                         bool isInFight) {
  const bool isAttacker = param.isAttacker;  // skills may write into `param`
  SkillResults results = (isAttacker ? s.atk : s.def)->ExecuteSkills(moment, param);
  ProcessExecuteSkillResult(results, s, isAttacker, isInFight);
  return results;
}

void FightManager::RestoreAllUnitStatus() {
  // In an area the attacker comes up once for each defender, with the lists of that situation.
  for (const auto& [uid, s] : situationMap) {
    RestoreUnitStatus(*s->atk, s->atkStatus, s->orgAtkStatus);
    RestoreUnitStatus(*s->def, s->defStatus, s->orgDefStatus);
  }
}
