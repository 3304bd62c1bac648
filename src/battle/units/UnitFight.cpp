// A unit's side of a fight: the weapon in its hand, its attack, and what hits it.
#include "assets/SoundDefine.h"
#include "assets/SoundManager.h"
#include "battle/combat/DamageArea.h"
#include "battle/combat/FightManager.h"
#include "battle/combat/StartAttackResult.h"
#include "battle/flow/BattleBase.h"
#include "battle/flow/BattleEvent.h"
#include "battle/flow/BattleResourceManager.h"
#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitInfo.h"
#include "battle/units/Weapon.h"
#include "battle/view/hud/HurtNumManager.h"
#include "battle/view/hud/TargetLockManager.h"
#include "core/Debug.h"
#include "engine/tween/motions.h"
#include "robots/models/RobotAnimDefine.h"
#include "robots/models/UnitModel.h"

#include <algorithm>
#include <cstdlib>

using Anim = RobotAnimDefine;

namespace {

constexpr float healTime = 1;  // seconds that a heal is shown

int32_t shotsOf(const AttackResult& result) { return static_cast<int32_t>(result.hits.size()); }

// One shot can be made of several hits; a shot without hits sums to 0.
int32_t sumOf(const std::vector<HitResult>& hits) {
  int32_t sum = 0;
  for (const HitResult& hit : hits) sum += hit.realDamage;
  return sum;
}

}  // namespace

// Weapons.

Ref<Weapon> Unit::EquipWeapon(int32_t index) {
  // An index outside the unit's weapon list gives no weapon. A slot for which none can be created
  // leaves no gap, so later weapons can sit at a lower position in `armedWeapons` than in
  // `weaponInfos`.
  const auto slot = static_cast<size_t>(index);
  if (index < 0 || slot >= unitInfo->weaponInfos.size()) return nullptr;
  const Ref<Weapon> weapon = Weapon::Create(unitInfo->weaponInfos[slot], *this, object());
  if (!weapon) return nullptr;
  weapon->Show(index == 0);
  armedWeapons.push_back(weapon);
  return weapon;
}

// Chooses the weapon to start with: the first that is ready, else the first that isn't an
// additional part, else position 0. The weapons are set up before they are asked whether they are
// ready.
void Unit::SetupWeapon() {
  const auto firstThat = [this](auto matches) {
    const auto found = std::find_if(armedWeapons.begin(), armedWeapons.end(), matches);
    return found == armedWeapons.end() ? -1 : static_cast<int32_t>(found - armedWeapons.begin());
  };
  for (const auto& weapon : armedWeapons) weapon->Setup();
  int32_t index = firstThat([](const auto& weapon) { return weapon->isReady(); });
  if (index < 0) {
    index = firstThat([](const auto& weapon) { return !weapon->isAdditionalPart; });
    Debug::Log(uid, "|no weapon can isReady!!: find not parts:", index);
  }
  if (index < 0) {
    Debug::Log(uid, "|no weapon can use!!:0");
    index = 0;
  }
  // Passing false keeps the range and targets off the map.
  SelectWeapon(index, false);
}

// `isActive` here is the parameter, not the unit's own field: it decides whether the map shows the
// weapon's range and targets. An index without a weapon is still stored; all weapons are then
// hidden and the animator is left as it was.
void Unit::SelectWeapon(int32_t index, bool isActive) {
  if (isActive) {
    ShowAttackArea(index);
    if (curNode) ShowTargets(*curNode, index);
  }
  Debug::Log("SelectWeapon equipIndex: ", index);
  equipIndex = index;
  ShowWeapon(index);
  if (const Ref<Weapon> weapon = GetWeapon(index))
    UpdateAnimatorByWeaponChange(weapon->atkActionID(), weapon->idleActionID());
}

void Unit::SelectWeaponByID(int32_t wID, bool isActive) {
  const int32_t index = GetWeaponIndex(wID);
  if (index != -1) SelectWeapon(index, isActive);
}

void Unit::ShowWeapon(int32_t index) {
  for (size_t i = 0; i < armedWeapons.size(); ++i) armedWeapons[i]->Show(static_cast<int32_t>(i) == index);
}

Ref<Weapon> Unit::GetWeapon(int32_t index) const {
  const auto slot = static_cast<size_t>(index);
  return index >= 0 && slot < armedWeapons.size() ? armedWeapons[slot] : nullptr;
}

Ref<Weapon> Unit::GetWeaponByID(int32_t id) const { return GetWeapon(GetWeaponIndex(id)); }

// Weapons that aren't ready are passed over, so a lookup by ID fails for them as it does for an
// unknown ID.
int32_t Unit::GetWeaponIndex(int32_t id) const {
  for (size_t i = 0; i < armedWeapons.size(); ++i)
    if (armedWeapons[i]->wID == id && armedWeapons[i]->isReady()) return static_cast<int32_t>(i);
  return -1;
}

// Asking has a side effect: an unset index becomes 0. HideAttackAreaInfo does nothing while the
// index is -1, so it starts to work after this call.
Ref<Weapon> Unit::GetCurWeapon() {
  if (equipIndex == -1) {
    Debug::Log("GetCurWeapon equipIndex -1 -> 0");
    equipIndex = 0;
  }
  return GetWeapon(equipIndex);
}

void Unit::SetWeaponEnable(bool) {}

// Whom it can reach, and the decision to attack.

bool Unit::CanTakeAction(Ref<Unit> u) {
  const Ref<Weapon> weapon = GetCurWeapon();
  return u && weapon && curNode && weapon->CanTarget(*curNode, *u);
}

// Only opens the preview; the attack itself waits for the fight to be confirmed.
void Unit::TakeAction(Ref<Unit> tgt) {
  if (!tgt || !GetCurWeapon()) return;
  FightManager::instance->UnitPreviewFight(true, *this, *tgt);
  SoundManager::PlaySE(SoundDefine::SE_SIGHT);
}

bool Unit::IsInDamageArea(const Unit& tgtUnit) {
  const Ref<Weapon> weapon = GetCurWeapon();
  return weapon && curNode && weapon->CanTarget(*curNode, tgtUnit);
}

// One that begins on the target, else the one that hits the most.
Ptr<DamageArea> Unit::GetDamageArea(const Unit& tgtUnit) {
  const Ref<Weapon> weapon = GetCurWeapon();
  if (!weapon || !curNode || weapon->GetTargets(*curNode).empty()) {
    Debug::LogError("no tartgets in DamageArea");
    return nullptr;
  }
  std::shared_ptr<DamageArea> best;
  for (const ValidTarget& target : weapon->GetTargets(*curNode)) {
    // The target holds its area weakly, so one that is gone by now is skipped.
    const auto area = target.dArea.lock();
    if (!area || !(target.unit == &tgtUnit)) continue;
    if (tgtUnit.node && area->beginNode == tgtUnit.node) return area;
    // Only a larger area replaces the best: with 2, 4 and 4 targets the second is taken.
    if (!best || area->targets.size() > best->targets.size()) best = area;
  }
  return best;
}

void Unit::ConfirmAttack() {
  commitTile();
  SetupAttack(equipIndex);
  // This drops `damageArea` but leaves `targetArea`, which the shots still need.
  HideActionDetail();
  HideTargets();
  OnActed(ActionType::attack);
}

void Unit::SetupAttack(int32_t weapon) {
  Debug::Log("SetupAttack equipIndex: ", weapon);
  equipIndex = weapon;
}

// Works out the area from the two tiles instead of taking one from a preview, so both units need a
// current tile. Without such a weapon only the index changes.
void Unit::SetupAttack(int32_t weapon, Unit& tgt) {
  Debug::Log("SetupAttack weapo tgt: ", weapon);
  equipIndex = weapon;
  const Ref<Weapon> used = GetWeapon(weapon);
  if (!used) return;
  const Ref<TileNode> aim = tgt.curNode;
  const auto area = used->GetDamageArea(*curNode, *aim);
  // The fight is settled: a shape that misses the one it is meant for hits him all the same.
  if (std::ranges::find(area->area, aim.get()) == area->area.end()) area->area.push_back(aim.get());
  if (!area->beginNode) area->beginNode = aim;
  targetArea = area;
}

// Its attack. The clips of its model call most of this, and the fight does when they stay away.

void Unit::PerpareFight(TileNode& tgtNode) {
  // Remembered for the length of the fight; AttackEnded or DefendEnded clears it.
  targetUnit = tgtNode.unit;
  FaceToTarget(*node, tgtNode, {}, true);
  BattleEvent::FireUnitInFightEvent(*this);
}

void Unit::StartAttack(TileNode&, const std::vector<Ref<Unit>>&) {
  // `waitingEvent` names the step that is due next. It goes from WeaponReady through WeaponFired
  // and ActionComplete to None, and each handler below sets its successor before doing its own
  // work.
  waitingEvent = AniEvents::WeaponReady;
  OnActed(ActionType::attack);
}

void Unit::LockOnTarget(const std::vector<Ref<Unit>>& targetList) {
  // The locks end later, when the unit may be gone, so the callback checks its reference first.
  TargetLockManager::instance->ShowTargetLocks(targetList, [self = Ref<Unit>(this)] {
    if (self) self->OnTargetLocked();
  });
}

void Unit::OnWeaponReady() {
  waitingEvent = AniEvents::WeaponFired;
  FireWeapon();
}

void Unit::FireWeapon() {
  if (const Ref<Weapon> weapon = GetCurWeapon()) weapon->Aim(targetArea, weapon->times());
}

// Shots are counted from 1; -1 is the last one, whichever that is.
void Unit::OnWeaponFired(int32_t param) {
  waitingEvent = AniEvents::ActionComplete;
  Debug::Log("OnWeaponFired:", param);
  // The weapon counts from 0: shot 1 is passed on as 0 and shot 3 as 2, while -1 goes through
  // unchanged.
  if (const Ref<Weapon> weapon = GetCurWeapon()) weapon->Fired(param > 0 ? param - 1 : param, reportShot);
}

// The weapon gets this as a plain function without a unit, so all that it needs comes in the
// arguments.
void Unit::reportShot(Unit& atk, Unit& def, int32_t shootIndex, const std::string& dEffectID,
                      const std::string& dSoundID) {
  FightManager::instance->UnitFired(atk, &def, shootIndex, dEffectID, dSoundID);
}

void Unit::OnAttackCompleted() {
  waitingEvent = AniEvents::None;
  // A unit that fell in the meantime clears the awaited step but does not report its attack as
  // finished.
  if (isDead) return;
  unitModel->UpdateHolderPos({0, 0, 0});
  if (const Ref<Weapon> weapon = GetCurWeapon()) weapon->Completed();
  // If the unit is itself blocking, dodging or going down by now, that clip must run on: its end
  // is what reports the reaction.
  const bool isHit = lastToPalyAni == Anim::ANIM_KEY_BLOCK || lastToPalyAni == Anim::ANIM_KEY_DODGE ||
                     lastToPalyAni == Anim::ANIM_KEY_DOWN;
  if (!isHit) PlayAnim(Anim::ANIM_KEY_NONE);
  placeAtTile();
  FightManager::instance->UnitAttacked(*this);
}

void Unit::AttackEnded(const StartAttackResult& atkResult) {
  targetUnit = nullptr;
  ActionComplete(&atkResult);
  placeAtTile();
}

// The next unit gets its turn inside the first event, and a turn can end there: all else comes after it.
void Unit::ActionComplete(const StartAttackResult* atkResult) {
  // Set before the events go out, so that whoever handles them finds the unit done.
  isActed = true;
  OnActed(ActionType::idle);
  const Ref<Weapon> targetWeapon = targetUnit ? targetUnit->GetCurWeapon() : nullptr;
  // Without a result there was no fight, so these skills are left out. The post-action skills and
  // all the events below still come.
  if (atkResult) ExecuteCommonPostFightSkills(atkResult, targetUnit, targetWeapon);
  BattleEvent::FireUnitAfterFightEvent(*this);
  raise(EVENT_POST_FIGHT_COMPLETED);
  ExecutePostActionSkills(atkResult, targetUnit, targetWeapon);
  raise(EVENT_POST_ACTION_COMPLETED);
  BattleEvent::FireUnitActionCompletedEvent(*this);
}

// What hits it, shot by shot. -1 stands for all shots that are still to come.

void Unit::StartDefend(bool) { attackOnIt.begin(); }

void Unit::DoHurt(const AttackResult& result, int32_t fireIndex) {
  if (isDead) return;
  const int32_t shots = shotsOf(result);
  // The shots from `first` up to but not including `end` are taken now. Of three shots, index 2 is
  // the last, as 2 + 1 is 3; with -1 the one that ends the list is.
  const auto [first, end] = attackOnIt.due(shots, fireIndex);
  for (int32_t i = first; i < end; ++i)
    takeShot(result, i, fireIndex == -1 ? i + 1 == shots : fireIndex + 1 == shots);
  // Sounds once per call, however many shots land in it. An ID of "0" counts as none, and misses
  // and blocks have sounds of their own.
  if (!result.hurtSoundID.empty() && result.hurtSoundID != "0" && !result.isMiss && !result.isBlocked)
    SoundManager::PlaySE(BattleResourceManager::GetSE(result.hurtSoundID));
  // Only a call with -1 closes the reception; single shots leave it open, even the last one.
  if (fireIndex == -1) endReception();
}

// Takes all shots in one go without asking which are due, then closes the reception itself.
void Unit::DoUltimateHurt(const AttackResult& result) {
  if (isDead) return;
  for (int32_t i = 0; i < shotsOf(result); ++i) takeShot(result, i, i + 1 == shotsOf(result));
  endReception();
}

void Unit::takeShot(const AttackResult& result, int32_t index, bool isLast) {
  OnHurt(result, index, isLast);
  // Shown even for the shot that fells the unit.
  HurtNumManager::instance->ShowNums(result.hits[static_cast<size_t>(index)], *this, result.isCri, false,
                                     false);
}

void Unit::endReception() {
  attackOnIt.tookLast();
  UnitHurt();
}

// Called both when the shots are over and when a reaction ends. Whichever comes last finds
// everything over and reports to the fight.
void Unit::UnitHurt() {
  if (attackOnIt.isOver()) FightManager::instance->UnitHurt(*this);
}

void Unit::OnHurt(const AttackResult& result, int32_t fireIndex, bool isLast) {
  if (isDead) return;
  attackOnIt.react();
  changeHP(result, fireIndex);
  if (result.isMiss) {
    PlayDodge();
    SoundManager::PlaySE(SoundDefine::SE_DODGE);
  } else {
    BattleEvent::FireUnitHurtEvent(*this);
    // Falling is decided on the last shot alone. A unit brought to 0 HP by the first of three
    // shots goes on reacting until the third, so each shot gets its clip and number.
    if (isLast && isFelledBy(result)) {
      SetDownEffect();
      PlayDown();
      SoundManager::PlaySE(isAir() ? SoundDefine::SE_DOWN_AIR : SoundDefine::SE_DOWN_LAND);
      // Leaves before the statuses below, so a unit that fell gets none.
      return fall();
    }
    if (result.isBlocked) {
      PlayBlock();
      SetBlockEffect();
      SoundManager::PlaySE(SoundDefine::SE_BLOCK);
    } else {
      PlayHurt();
      if (!result.isUltimate) SetEffect(result.hurtEffectID);
    }
  }
  if (isLast) takeStatuses(result);
}

// The same outcome as the shots one by one, without clips, sounds or numbers. All HP changes are
// made before it is settled whether the unit falls.
void Unit::takeAtOnce(const AttackResult& result) {
  for (int32_t i = 0; i < shotsOf(result); ++i) changeHP(result, i);
  if (result.isHeal) return;
  if (isFelledBy(result))
    fall();
  else
    takeStatuses(result);
}

// Damage lowers HP whatever sign it comes with: hits of 30 and 20, or of -30 and -20, both take
// 50. A heal adds its sum as it is, and a miss changes nothing.
void Unit::changeHP(const AttackResult& result, int32_t shot) {
  const int32_t sum = sumOf(result.hits[static_cast<size_t>(shot)]);
  if (result.isHeal)
    UpdateHP(sum);
  else if (!result.isMiss)
    UpdateHP(-std::abs(sum));
}

void Unit::takeStatuses(const AttackResult& result) {
  for (int32_t statusID : result.abnormalStatus)
    AddAbnormalStatus(statusID, static_cast<int32_t>(Common::StatusCauserType::Weapon), result.srcUnitName,
                      result.srcWeaponName, "weapon");
}

void Unit::fall() {
  // Marked dead first, because DoHurt, OnHurt and OnAttackCompleted check this and turn away
  // whatever still arrives.
  isDead = true;
  // The tile is freed before EVENT_DESTROY is raised, so its listeners find it without the unit.
  if (node) node->UnLinkWith(*this);
  RemoveAllState();
  raise(EVENT_DESTROY);
  isActive = false;
}

void Unit::DoHeal(const AttackResult& result, int32_t fireIndex) {
  const int32_t shots = shotsOf(result);
  if (fireIndex > shots) return;
  const auto [first, end] = attackOnIt.due(shots, fireIndex);
  // HP changes for all due shots before any number is shown.
  for (int32_t i = first; i < end; ++i) changeHP(result, i);
  PlayAnim(Anim::ANIM_KEY_NONE);
  SoundManager::PlaySE(SoundDefine::SE_HEAL);
  SetEffect(result.hurtEffectID);
  for (int32_t i = first; i < end; ++i)
    HurtNumManager::instance->ShowNums(result.hits[static_cast<size_t>(i)], *this, result.isCri, true, false);
  if (end < shots || attackOnIt.hasTakenAll()) return;  // more are to come, or it ends already
  attackOnIt.tookLast();
  // A heal sets off no hurt, block or dodge clip whose end would report to the fight, so a fixed
  // delay does that instead.
  DelayCall(healTime, [this] {
    attackOnIt.standsAgain();
    endReception();
  });
}

// The clips of its reactions, when they are over.

void Unit::endReaction() {
  // The report comes last: only after the unit stands again can the reception count as over.
  PlayAnim(Anim::ANIM_KEY_NONE);
  attackOnIt.standsAgain();
  UnitHurt();
}

void Unit::OnHurtCompleted() {
  endReaction();
  // Motions stop before the unit is put on its tile, or one still running could move it off again.
  engine::stopMotions(object(), false);
  placeAtTile();
}
void Unit::OnBlockCompleted() {
  endReaction();
  placeAtTile();
}
void Unit::OnDodgeCompleted() { OnBlockCompleted(); }

void Unit::OnDownCompleted() {
  if (owner == Common::Owner::Self)
    FightManager::instance->UnitRetreat(*this);  // after its banner it is gone
  else
    UnitRetreated();
}

void Unit::DefendEnded(const StartAttackResult& atkResult) {
  targetUnit = nullptr;
  // The attacker is looked up from the result and may not be found; the skills then run without
  // attacker and weapon.
  const Ref<Unit> attacker = BattleBase::instance->GetUnit(atkResult.AtkRandomResult.atkUnit);
  ExecuteCommonPostFightSkills(&atkResult, attacker, attacker ? attacker->GetCurWeapon() : nullptr);
  raise(EVENT_POST_FIGHT_COMPLETED);
  BattleEvent::FireUnitAfterFightEvent(*this);
  placeAtTile();
}

// HP.

void Unit::UpdateHP(int32_t change) {
  // The sum is made in 64 bits so that it can't overflow, then kept between 0 and base HP. From
  // 120 of 500 HP, a change of -200 gives 0 and one of 450 gives 500.
  hitPoints = static_cast<int32_t>(std::clamp<int64_t>(int64_t{curHP} + change, 0, unitInfo->baseHp));
  // Listeners get the change that was asked for, not the part that took effect: -200 in that
  // example, though only 120 were lost.
  BattleEvent::FireUnitHPChangeEvent(*this, change);
}

void Unit::ShowNum(int32_t realDamage, bool isMiss, bool isCri, bool isHeal, bool final) {
  // The sign is dropped, as the flags tell a heal from damage.
  HurtNumManager::instance->ShowNum(*this, std::abs(realDamage), isMiss, isCri, isHeal, final);
}
