// Brings a synchronous battle to where it stands, without showing how it came there: the player has logged in
// again, or lost touch.
//
// Who moved, was hit or fell is in the server's record. Skills that create lasting statuses run once more.
#include "battle/combat/BattleStepCommon.h"
#include "battle/combat/SkillParameters.h"
#include "battle/combat/StartAttackResult.h"
#include "battle/flow/BattleEvent.h"
#include "battle/flow/MapNav.h"
#include "battle/sync/BattleTimeTypeAnalyseReport.h"
#include "battle/sync/SyncBattleMain.h"
#include "battle/sync/recorded.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitInfo.h"
#include "battle/units/Weapon.h"
#include "core/Debug.h"
#include "data/store/DataManager.h"
#include "wire/battle/battle.h"
#include "wire/master/skills.h"

using Common::Owner;
using Common::SkillType;

// One side of a fight. Its unit may have fallen since.
struct SyncBattleMain::Fighter {
  Ref<Unit> unit;
  int32_t slot = -1;

  Fighter(const SyncBattleMain& battle, const std::vector<uint8_t>& units, const std::vector<int32_t>& slots)
      : unit(units.empty() ? nullptr : battle.GetUnit(units.front())),
        slot(slots.empty() ? -1 : slots.front()) {}
  Ref<Weapon> weapon() const { return unit ? unit->GetWeapon(slot) : nullptr; }
  bool stands() const { return unit && !unit->IsDead(); }
};

namespace {

bool lastsLongerThanFights(int32_t statusID) {
  const auto row = DataManager::instance()->GetStatusDataList().first(&StatusDSData::ID, statusID);
  return !row || row->Time != Common::StatusTime::Fight_Base;
}

bool isHitOne(const BattleStepData& step, const std::vector<uint8_t>& units) {
  return std::ranges::any_of(step.status, [&](const auto& change) {
    return BattleStepCommon::isChangeAtked(*change) && std::ranges::count(units, change->battleUnitID) > 0;
  });
}

void countFightStatuses(const BattleBase& battle, const BattleStepData& step) {
  for (const auto* units : {&step.attackers, &step.defeners})
    for (const uint8_t id : *units)
      if (const Ref<Unit> unit = battle.GetUnit(id))
        unit->UpdateStatusTimeValueOnlyByFightBaseType(
            BattleTimeTypeAnalyseReport::GetByBattleStepData(&step, id));
}

}  // namespace

// A new one has a single turn, in which nobody but enemies has acted yet: that is still to be seen.
bool SyncBattleMain::isInProgress() const {
  if (turnInfos->size() > 1) return true;
  const auto& steps = turnInfos->front()->battleStpes;
  if (steps.empty()) return false;
  const auto isEnemys = [this](const Ptr<BattleStepData>& step) {
    const Ref<Unit> unit = GetUnit(step->battleUnitID);
    return !unit || unit->owner == Owner::Enemy;
  };
  return !GetUnit(steps.front()->battleUnitID) || !std::ranges::all_of(steps, isEnemys);
}

void SyncBattleMain::RebuildBattle() {
  rebuildArrivals();
  ExecLeaderSkills();
  turnNum = 0;
  const size_t last = turnInfos->size() - 1;
  for (size_t turn = 0; turn <= last; ++turn) {
    ++turnNum;
    if (curTurnInfo) ProcessStatusChange(curTurnInfo->preTurnActiveStatus);
    for (const auto& unit : units()) {
      if (turn != last) unit->UpdateWeaponTimeValueOnlyByTurn();
      unit->isActed = false;
    }
    SetupReinforcement([this](Unit& unit, TileNode& tile, int32_t direction) {
      unit.LinkWith(&tile, true, false);
      unit.RotateToDirection(direction);
      enter(unit);
      addUnitCount(unit, 1);
      unit.Reinforce(true);
      unit.StartUp(false);
    });
    makeCurrent(turn);
    actions.RealClear();
    actions.AddRange(GatherActions());
    RebuildBattleStepData(curTurnInfo->battleStpes, turn, last);
    if (nextTurnInfo) ProcessStatusChange(nextTurnInfo->activeStatus);
    if (turn == last) break;
    for (const auto& unit : units()) unit->UpdateStatusTimeValueOnlyByTurn();
  }
  turnInfos->erase(turnInfos->begin(), turnInfos->begin() + static_cast<std::ptrdiff_t>(last));
}

void SyncBattleMain::rebuildArrivals() {
  for (const auto& unit : std::exchange(unitArrivedList, {})) {
    unit->Arrive(true);
    unit->StartUp(false);
  }
}

void SyncBattleMain::RebuildBattleStepData(const List<BattleStepData>& steps, size_t turn, size_t pMaxturn) {
  for (stepIndex = 0; stepIndex < steps.size(); ++stepIndex) {
    const BattleStepData& step = *steps[stepIndex];
    const Ref<Unit> unit = GetUnit(step.battleUnitID);
    if (!unit) {
      Debug::LogError("RebuildBattleStepData :unit:", step.battleUnitID, " turn:", turn, "|step:", stepIndex);
      continue;
    }
    if (turn == pMaxturn) unit->UpdateWeaponTimeValueOnlyByTurn();
    rebuildStep(step, unit);
  }
}

void SyncBattleMain::rebuildStep(const BattleStepData& step, Ref<Unit> unit) {
  unit->SetActive(true);
  if (const Ref<TileNode> tile = MapNav::instance->GetTileNode(step.moveto_pos_x, step.moveto_pos_y))
    recorded::moveAtOnce(*unit, *tile);
  if (!step.attackersWeapon_Index.empty()) {
    Debug::Log("RebuildBattleStepData equipIndex:", step.attackersWeapon_Index.front());
    unit->SelectWeapon(step.attackersWeapon_Index.front(), false);
  }
  if (step.status.empty())
    unit->ExecutePostActionSkills(nullptr, nullptr, nullptr);
  else
    rebuildFight(step);
  for (const auto& change : step.stepEndStatusChange)
    if (!isStatusChangeComeFromFightManyBase(*change)) recorded::apply(*change, false);
  if (step.attackerActionEndStatusChange) recorded::apply(*step.attackerActionEndStatusChange, false);
  if (unit) unit->UpdateStatusTimeValueOnlyByAction();
  countFightStatuses(*this, step);
  if (unit && unit->curHP > 0) unit->isActed = true;
  actions.RemoveAt(actions.FindIndex([&](const auto& order) { return order->unitUID == step.battleUnitID; }));
}

void SyncBattleMain::rebuildFight(const BattleStepData& step) {
  const Fighter atk(*this, step.attackers, step.attackersWeapon_Index);
  const Fighter def(*this, step.defeners, step.defenersWeapon_Index);
  const auto check = [&](const char* side, const Fighter& fighter, const std::vector<uint8_t>& units) {
    if (!fighter.unit && !units.empty())
      Debug::LogError(side, units.front(), "| has dead at turn ", turnNum - 1, "|step:", stepIndex);
  };
  check("atk:", atk, step.attackers);
  check("def:", def, step.defeners);
  const Ref<Weapon> atkWeapon = atk.weapon(), defWeapon = def.weapon();
  if (step.targetUnitID != 0)
    for (const Fighter& fighter : {atk, def})
      if (fighter.weapon()) fighter.unit->SelectWeapon(fighter.slot, false);

  for (const auto& change : step.status)
    if (const Ref<Unit> unit = GetUnit(change->battleUnitID)) {
      if (step.targetUnitID != 0) causeAgain(*change, *unit, atk, def);
      rebuildChange(*change, *unit);
    } else {
      Debug::LogError("Unit ", change->battleUnitID, " is already dead");
    }
  if (atkWeapon && isHitOne(step, step.defeners)) atkWeapon->UpdateUse();
  if (defWeapon && isHitOne(step, step.attackers)) defWeapon->UpdateUse();
  removeFallen(step.status);

  StartAttackResult result;
  result.InitWithBattleStepNoDieInfo(step);
  if (atk.stands()) atk.unit->ExecuteCommonPostFightSkills(&result, def.unit, defWeapon);
  for (const uint8_t id : step.defeners)
    if (const Ref<Unit> unit = GetUnit(id); unit && !unit->IsDead())
      unit->ExecuteCommonPostFightSkills(&result, atk.unit, atkWeapon);
  for (const auto& change : step.stepEndStatusChange)
    if (isStatusChangeComeFromFightManyBase(*change)) recorded::apply(*change, false);
  if (atk.stands()) atk.unit->ExecutePostActionSkills(&result, def.unit, defWeapon);
}

void SyncBattleMain::rebuildChange(const BattleStatusChange& change, Unit& unit) {
  for (const int32_t id : change.status_ID_remove) unit.RemoveStatus(unit, id, true);
  const recorded::HPTrace trace(unit, replayHPTrace);
  unit.UpdateHPP(change.finalHpChanges);
}

// What the two sides' skills and weapons have left on a unit.
void SyncBattleMain::causeAgain(const BattleStatusChange& change, Unit& unit, const Fighter& atk,
                                const Fighter& def) {
  const bool isAttacker = atk.unit == &unit;
  const Fighter &own = isAttacker ? atk : def, &other = isAttacker ? def : atk;
  if (own.unit != &unit) return;
  for (const int32_t id : change.active_Skill_ID) runSkillAgain(id, own, other, isAttacker);
  const Ref<Weapon> weapon = other.weapon();
  if (!weapon || std::ranges::count(change.status_ID, weapon->statusID()) == 0) return;
  unit.AddAbnormalStatus(weapon->statusID(), static_cast<int32_t>(Common::StatusCauserType::Weapon),
                         other.unit->unitInfo->uName, weapon->wName(), "weapon");
}

void SyncBattleMain::runSkillAgain(int32_t skillID, const Fighter& own, const Fighter& other,
                                   bool isAttacker) {
  const Ptr<Skill> skill = own.unit->GetSkill(skillID);
  if (!skill || (skill->type != SkillType::Pre_Fight && skill->type != SkillType::In_Fight &&
                 skill->type != SkillType::PostFightRandom))
    return;
  if (!std::ranges::any_of(skill->affectedStatusID, lastsLongerThanFights)) return;
  SkillParameters param;
  param.self = own.unit.get();
  param.target = other.unit.get();
  param.selfWeapon = own.weapon();
  param.targetWeapon = other.weapon();
  param.isAttacker = isAttacker;
  param.ignoreCondition = true;
  param.bonusRate = 100;
  ExecuteSkill(*skill, param, Common::StatusCategory::Abnormal);
}

void SyncBattleMain::removeFallen(const List<BattleStatusChange>& changes) {
  for (const auto& change : changes) {
    const Ref<Unit> unit = GetUnit(change->battleUnitID);
    if (!unit || unit->curHP > 0) continue;
    if (unit->unitInfo->item) dropItemList.push_back(unit->unitInfo->item);
    removeOrders(*unit);
    takeOff(*unit, true);
    unit->isDead = true;
    BattleEvent::FireUnitDestroyEvent(*unit);
    unit->Destoryed(true);
  }
}
