// Fights that have been settled elsewhere: synchronous battles and replays play them from their steps.
//
// What a step tells is taken as it stands: it names units by their uid, and a unit's change holds what hit
// it. Lists about attackers and defenders run parallel to those of their ids.
#include "battle/combat/BattleStepCommon.h"
#include "battle/combat/DamageArea.h"
#include "battle/combat/FightManager.h"
#include "battle/flow/BattleBase.h"
#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"
#include "battle/units/Weapon.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "core/async/HelpDelayer.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "net/CJSONConvet.h"
#include "net/NetworkManager.h"
#include "wire/battle/battle.h"
#include "wire/codec/ErrorCode.h"
#include "wire/master/skills.h"

#include <optional>

namespace {

// Rebuilds situations and results from a recorded step instead of settling them. readStep() finds
// the units and the weapon and takes over the status changes; then one of two analyses fills
// `situationMap` and `resultList`. That of a synchronous battle runs the named skills again, that
// of a replay only reads. After a short delay the fight goes the usual way through
// PerpareFighting(), or SyncBattleFightAtOnce() applies everything without showing it. Each
// defender kept has a change in the step, and the code after readStep() relies on that.
Ptr<BattleStatusChange> changeOf(const BattleStepData& step, const Unit& unit) {
  for (const auto& change : step.status)
    if (change && change->battleUnitID == unit.uid) return change;
  return nullptr;
}

std::optional<int32_t> entryAt(const std::vector<int32_t>& list, int32_t position) {
  // Negative positions count as out of range as well, so the result of findDefIndex() can be
  // passed on as it is.
  if (position < 0 || position >= std::ssize(list)) return std::nullopt;
  return list[static_cast<size_t>(position)];
}

// A slot that the unit lacks counts as none.
int32_t slotOf(const Unit& unit, int32_t index) {
  return index >= 0 && index < std::ssize(unit.GetWeapons()) ? index : -1;
}

// The hits of `u` as the unit that took them has them. Whoever misses a flag is taken to have landed.
Ptr<AttackResult> GenerateAttackResultByStatusChange(const Unit& u, int32_t wIdx,
                                                     const BattleStatusChange& c) {
  const Ref<Weapon> weapon = u.GetWeapon(wIdx);
  if (!weapon) return nullptr;
  auto result = make<AttackResult>({.weaponIndex = wIdx,
                                    .isHeal = weapon->isHeal(),
                                    .statusHeal = weapon->statusHeal(),
                                    .isBlocked = true,
                                    .isCombat = weapon->isCombat(),
                                    .isUltimate = weapon->isUltimate(),
                                    .realDamage = c.finalHpChanges,
                                    .hurtActionID = weapon->defActionID(),
                                    .hurtEffectID = weapon->dEffectID()});
  // At least one shot, so that `size() - 1` below cannot wrap around when a weapon states none.
  result->hits.resize(static_cast<size_t>(std::max(1, weapon->times())));
  // At least 1, because it divides the index of the hit.
  const auto perShot = static_cast<size_t>(std::max(1, weapon->hitNum()));
  for (size_t i = 0; i < c.hpChanges.size(); ++i) {
    // `hitFlag` is the number of a bit and not a mask, hence the shift.
    const int32_t flags = i < c.hitFlags.size() ? c.hitFlags[i] : 1 << BattleStepCommon::hitFlag;
    const bool isMiss = !Common::IsBitSet(flags, BattleStepCommon::hitFlag);
    const bool isCri = Common::IsBitSet(flags, BattleStepCommon::criFlag);
    // The sign is dropped here. Whether the amount heals or hurts is told by `isHeal`, which comes
    // from the weapon.
    const int32_t amount = std::abs(c.hpChanges[i]);
    // Deals the flat list out to the shots. With 2 shots of 3 hits, hits 0 to 2 go to shot 0 and 3
    // to 5 to shot 1; a hit 6 would give shot 2 and is put into the last one instead.
    result->hits[std::min(i / perShot, result->hits.size() - 1)].push_back(
        {.isCri = isCri, .isMiss = isMiss, .damage = amount, .realDamage = amount});
    result->isCri = result->isCri || isCri;
    result->isMiss = result->isMiss && isMiss;
    // One critical hit makes the whole attack critical, but it counts as blocked only if each hit
    // was.
    result->isBlocked = result->isBlocked && Common::IsBitSet(flags, BattleStepCommon::blockFlag);
    // A missed hit keeps its amount in the list but adds nothing to the total.
    if (!isMiss) result->totalDamage += amount;
  }
  return result;
}

// The numbers, and the draws, which skills after the fight ask for.
Ptr<FightSituation> recordedSituation(const BattleStepData& step, Unit& attacker, Unit& def) {
  auto s = make<FightSituation>();
  s->atk = &attacker;
  s->def = &def;
  s->atkWeapon = attacker.equipIndex;
  s->defWeapon = def.equipIndex;
  // Needs a change for the defender, which readStep() has made sure of.
  const BattleStatusChange& hit = *changeOf(step, def);
  s->atkFinalDamage = std::abs(hit.finalDamge);
  s->atkPreditDamage = std::abs(hit.preDamage);
  s->atkHit = hit.finalHitRate;
  s->atkPreditHit = hit.preHitRate;
  // What the attacker suffered describes the counter. Without such a change the figures of the
  // defender's side stay untouched.
  if (const auto counter = changeOf(step, attacker)) {
    s->defFinalDamage = std::abs(counter->finalDamge);
    s->defPreditDamage = std::abs(counter->preDamage);
    s->defHit = counter->finalHitRate;
    s->defPreditHit = counter->preHitRate;
    s->defCounter = BattleStepCommon::isChangeAtked(*counter);
  }
  for (const BattleRandomEvent& event : BattleStepCommon::getAllBattleRandomEvent(step)) {
    const int32_t hitUnit = event.defUnit.front();
    // An event is matched by its attacker and the first unit it lists as hit: attacker against
    // defender is the attack, the reverse the counter. If several match, the last one stays.
    if (event.atkUnit == attacker.uid && hitUnit == def.uid) s->AtkRandomResult = event;
    if (event.atkUnit == def.uid && hitUnit == attacker.uid) s->DefRandomResult = event;
  }
  return s;
}

using ReadStatuses = void (*)(AttackResult& result, const BattleStatusChange& change, const Weapon& weapon);

// The attack is read from the defender's change and the counter from the attacker's. The latter
// exists whenever `defCounter` is set, since recordedSituation() takes that flag from it. How
// statuses are read is left to the caller, as synchronous battles and replays differ there.
Ptr<FightResult> recordedResult(const BattleStepData& step, const FightSituation& s,
                                ReadStatuses readStatuses) {
  const auto read = [&](const Unit& by, int32_t weaponIndex, const Unit& on) {
    const auto change = changeOf(step, on);
    const auto result = GenerateAttackResultByStatusChange(by, weaponIndex, *change);
    if (result) readStatuses(*result, *change, *by.GetWeapon(weaponIndex));
    return result;
  };
  return make<FightResult>({.atk = s.atk,
                            .def = s.def,
                            .atkResult = read(*s.atk, s.atkWeapon, *s.def),
                            .defResult = s.defCounter ? read(*s.def, s.defWeapon, *s.atk) : nullptr});
}

// Those after the draws only come back with a battle that is taken up again.
bool isRunAgain(Common::SkillType type, bool isShown) {
  return type == Common::SkillType::Pre_Fight || type == Common::SkillType::In_Fight ||
         (type == Common::SkillType::PostFightRandom && !isShown);
}

SkillResults SyncBattleActiveSkills(const FightSituation& s, bool isAttacker,
                                    const std::vector<int32_t>& changeSkillIDs, bool isShown) {
  SkillResults results;
  SkillParameters param = fightSkillParameters(s, isAttacker);
  // The step already says which skills took effect, so their conditions are not asked again.
  param.ignoreCondition = true;
  for (const int32_t id : changeSkillIDs) {
    const Ptr<Skill> skill = (isAttacker ? s.atk : s.def)->GetSkill(id);
    // Skills that the unit does not have are passed over, and so are those of other moments.
    if (!skill || !isRunAgain(skill->type, isShown)) continue;
    if (auto result = skill->Execute(param)) results.push_back(std::move(*result));
  }
  return results;
}

}  // namespace

bool FightManager::readStep(const BattleStepData& step, bool isShown) {
  Reset();
  // Reset() leaves the area alone, and findDamageArea() would take that of the previous fight for
  // the present one.
  damageArea = nullptr;
  if (!step.attackers.empty()) attacker = battleMain->GetUnit(step.attackers.front());
  for (const uint8_t id : step.defeners) {
    const Ref<Unit> def = battleMain->GetUnit(id);
    if (!def || std::ranges::count(defenders, def) > 0) continue;  // each reports its end once
    // Whoever has no change was not affected. It must stay out, because the analyses read the
    // change of each defender and the fight waits for a report from each.
    if (changeOf(step, *def))
      defenders.push_back(def);
    else
      Debug::Log("defS = ", def->name());
  }
  if (!attacker || defenders.empty()) return false;
  // A step without an entry keeps the weapon in hand; an entry that names a slot the unit lacks
  // makes the step unusable.
  if (const auto index = entryAt(step.attackersWeapon_Index, 0)) {
    if (slotOf(*attacker, *index) < 0) return false;
    attacker->SelectWeapon(*index, isShown);
  }
  const Ref<Weapon> weapon = attacker->GetCurWeapon();
  if (!weapon) return false;
  readWeapon(*weapon);

  locked = defenders.front();
  if (const Ref<TileNode> tile = locked->node; tile && tile->unit != locked)
    Debug::LogError("unit:", locked->uid, "|", tile->gridX, ",", tile->gridY, "non linked ref!!!!!");
  StatusChangeMap.take(step.status);
  return true;
}

// A missing area is only logged here. PerpareFighting() looks for it once more and then refuses.
bool FightManager::PrePreviewFightByStepData(const BattleStepData& step) {
  if (!readStep(step, true)) return false;
  if (findDamageArea())
    attacker->ShowDamageArea(damageArea);
  else
    Debug::LogError("PrePreviewFightByStepData no demage area");
  return true;
}

// Also runs after a step that could not be read: there are no situations then, PerpareFighting()
// refuses, and `failed` is how the caller gets to hear of it.
void FightManager::playRecorded(std::function<void()> failed) {
  HelpDelayer::Instance()->SafeDelayDo(this, REPLAY_DELAY, [this, failed = std::move(failed)] {
    if (attacker) attacker->ConfirmAttack();
    if (!PerpareFighting()) failed();
  });
}

// Synchronous battles. The skills that the server names work on the fight and on its units.

void FightManager::SyncBattlePreviewFight(const BattleStepData& stepData) {
  if (PrePreviewFightByStepData(stepData)) SyncBattleAnalysisFighting(stepData, true);
  playRecorded([] {
    NetworkManager::ErrorHandle(ErrorCode::SYNC_BATTLE_FAIL_DamArea_INVALID_Client,
                                Localize::Get("[M21060]"));
  });
}

bool FightManager::SyncBattleFightAtOnce(const BattleStepData& step) {
  if (!readStep(step, false)) return false;
  SyncBattleAnalysisFighting(step, false);
  // Comes before the search for the area, which starts from where the attacker stands.
  attacker->commitTile();
  if (findDamageArea()) faceEachOther();
  attacker->GetCurWeapon()->UpdateUse();
  // The attack is applied in full first, because dueCounter() asks whether the first defender is
  // still alive.
  for (const auto& result : resultList) result->def->takeAtOnce(*result->atkResult);
  if (const Ptr<AttackResult> counter = dueCounter()) {
    firstDefender()->SelectWeapon(counter->weaponIndex, false);
    firstDefender()->GetCurWeapon()->UpdateUse();
    attacker->takeAtOnce(*counter);
  }
  tellOutcome();
  // Taken before Reset() empties the lists it is made from. The units leave the map last, when the
  // outcome has been told and the fight no longer refers to them.
  const std::vector<Ref<Unit>> fallen = falling();
  Reset();
  for (const auto& unit : fallen) unit->UnitDead();
  return true;
}

void FightManager::SyncBattleAnalysisFighting(const BattleStepData& step, bool isShown) {
  for (const auto& def : defenders) {
    auto s = recordedSituation(step, *attacker, *def);
    const auto counterWeapon =
        entryAt(step.defenersWeapon_Index, BattleStepCommon::findDefIndex(step, def->uid));
    // Set before the status lists are filled, since the defender's list depends on the weapon it
    // fights with. Without a counter the weapon in hand stays.
    if (s->defCounter && counterWeapon) s->defWeapon = slotOf(*def, *counterWeapon);
    for (StatusList* list : {&s->atkStatus, &s->orgAtkStatus})
      list->AddStatusList(*attacker, attacker->GetWeapon(s->atkWeapon));
    for (StatusList* list : {&s->defStatus, &s->orgDefStatus})
      list->AddStatusList(*def, def->GetWeapon(s->defWeapon));
    for (const bool isAttacker : {true, false})
      if (const auto change = changeOf(step, isAttacker ? *attacker : *def))
        ProcessExecuteSkillResult(SyncBattleActiveSkills(*s, isAttacker, change->active_Skill_ID, isShown),
                                  *s, isAttacker, false);
    // Done for each defender before the next situation is built, while its lists still belong to
    // these units.
    RestoreUnitStatus(*attacker, s->atkStatus, s->orgAtkStatus);
    RestoreUnitStatus(*def, s->defStatus, s->orgDefStatus);
    resultList.push_back(recordedResult(
        step, *s, [](AttackResult& result, const BattleStatusChange& change, const Weapon& weapon) {
          // A status is reported only if it is the one the weapon carries; an ID of 0 means that
          // the weapon carries none.
          if (weapon.statusID() != 0 && std::ranges::count(change.status_ID, weapon.statusID()) > 0)
            result.abnormalStatus.push_back(weapon.statusID());
        }));
    // Moves the situation away, so the result has to be made before.
    situationMap.set(def->uid, std::move(s));
  }
}

// Replays. All that skills did is in the record.

void FightManager::ReplayUnitPreviewFight(const BattleStepData& stepData) {
  if (PrePreviewFightByStepData(stepData))
    ReplayAnalysisFighting(stepData);
  else
    Debug::LogError("invaild fight action in replay:", CJSONConvet::SerializeObject(stepData));
  // The acting unit is looked up by the step's own entry, since a failed reading may leave no
  // attacker. It still has to end its action, or the replay would not go on from it.
  playRecorded([this, acting = battleMain->GetUnit(stepData.battleUnitID)] { endWithoutFight(acting); });
}

void FightManager::ReplayAnalysisFighting(const BattleStepData& step) {
  for (const auto& def : defenders) {
    auto s = recordedSituation(step, *attacker, *def);
    // A replay names the counter's weapon by its ID, which is turned into a slot here, whereas a
    // synchronous battle gives the slot itself.
    if (const auto id = entryAt(step.defenersWeapon_ID, BattleStepCommon::findDefIndex(step, def->uid)))
      s->defWeapon = def->GetWeaponIndex(*id);
    // The IDs are only noted for the situation; no skill is run from them.
    if (const auto change = changeOf(step, *attacker)) s->atkActiveSkillIDs = change->active_Skill_ID;
    s->defActiveSkillIDs = changeOf(step, *def)->active_Skill_ID;
    resultList.push_back(
        recordedResult(step, *s, [](AttackResult& result, const BattleStatusChange& change, const Weapon&) {
          result.healStatus = change.status_ID_remove;
          for (const int32_t id : change.status_ID) {
            const auto row = DataManager::instance()->GetStatusDataList().first(&StatusDSData::ID, id);
            // Statuses that last just for the fight are left out, and so are IDs that the table
            // does not know.
            if (row && row->Time != Common::StatusTime::Fight_Base) result.abnormalStatus.push_back(id);
          }
        }));
    situationMap.set(def->uid, std::move(s));
  }
}
