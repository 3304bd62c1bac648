/*
 * Builds the action for a weapon, finds its muzzles and reports its shots. Create picks the class
 * by the row's type, and Init stores the data and gathers the muzzles. Fire then queues a shot's
 * index, and ActionCompleted takes it off again and calls back for each tile hit: at once, after a
 * delay, or when a projectile tells. Effects run beside this: a subclass raises genNum, and onStep
 * works it off through GenEffect.
 */
#include "battle/view/actions/AttackAction.h"

#include "assets/SoundManager.h"
#include "assets/effects/EffectManager.h"
#include "battle/combat/DamageArea.h"
#include "battle/flow/BattleResourceManager.h"
#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitInfo.h"
#include "battle/view/actions/ActionBow.h"
#include "battle/view/actions/ActionMagic.h"
#include "battle/view/actions/ActionMelee.h"
#include "battle/view/actions/ActionMeleeStab.h"
#include "battle/view/actions/ActionShuriken.h"
#include "battle/view/actions/ActionUltimate.h"
#include "battle/view/actions/kinds.h"
#include "core/Debug.h"
#include "data/store/DataManager.h"
#include "engine/text/format.h"
#include "robots/models/HumanoidModel.h"
#include "robots/models/TurretControl.h"
#include "wire/master/skills.h"

COMPONENT(AttackAction)

using engine::Quat;
using engine::Vec3;

namespace {

// Gives every kind the same signature, so that the table can hold plain function pointers.
template <class T>
Ref<AttackAction> add(Object& unit) {
  return unit.add<T>();
}

// By Common::BattleActionType.
constexpr Ref<AttackAction> (*kinds[])(Object& unit) = {
    add<AttackAction>,          add<ActionMelee>,          add<ActionGunVolley>,
    add<ActionGunRapidFire>,    add<ActionCannon>,         add<ActionHowitzer>,
    add<ActionMissile>,         add<ActionShuriken>,       add<ActionGrenade>,
    add<ActionMagic>,           add<ActionBackpackCannon>,
    add<ActionBackpackMissile>,  // which stand for backpack howitzers, too
    add<ActionBackpackMissile>, add<ActionUltimate>,       add<ActionBow>,
    add<ActionSwordGun>,        add<ActionMeleeStab>,      add<ActionRocket>,
    add<ActionBackpackRocket>,  add<ActionAreaRocket>,     add<ActionBackpackAreaRocket>};

}  // namespace

Ref<AttackAction> AttackAction::Create(int32_t actionID, Unit& unit, const Objects& weaponGOs) {
  if (weaponGOs.empty()) return nullptr;
  const auto row = DataManager::instance()->GetBattleActionList().first(&BattleActionDSData::ID, actionID);
  if (!row) return nullptr;
  // As unsigned, a negative type turns into a huge number: -1 becomes 4294967295, fails the check
  // against the table's 21 entries and gets kind 0, the plain attack.
  const auto type = static_cast<uint32_t>(row->Type);
  const Ref<AttackAction> action = kinds[type < std::size(kinds) ? type : 0](unit.object());
  action->Init(row, unit, weaponGOs);
  return action;
}

void AttackAction::Init(Ptr<BattleActionDSData> src, Unit& unit, const Objects& weaponGOs) {
  dsData = std::move(src);
  linkedUnit = &unit;
  linkedObjs = weaponGOs;
  SetupTargetTransform();
}

// Models number their muzzles. A robot's weapon has its own, its back has some, and so has a turret's gun.
// Units are still hidden at this time.
void AttackAction::SetupTargetTransform() {
  const Object& unit = linkedUnit->object();
  if (linkedUnit->unitInfo->actionType != Common::ActionType::Humanoid) {
    const auto turret = unit.componentInChildren<TurretControl>(true);
    const Object* gun = turret ? turret->object().find("Bone001/Bone002/Bone003") : nullptr;
    // A turret without a gun keeps an empty muzzle list, which is why users of tgtTrans check for
    // that.
    if (!gun) return;
    addMuzzles(gun, "fire_box{0:00}", 10, {0, -90, 0});
  } else if (traits.fromBackpack) {
    addMuzzles(unit.find(HumanoidModel::BOOST_ROOT), "Weapon_FireBox{0:00}", 10, {0, -90, 0});
  } else {
    for (const auto& weapon : linkedObjs) addMuzzles(weapon.get(), "Weapon_FireBox{0:00}", 5, {90, 0, 0});
  }
  if (!tgtTrans.empty()) return;
  const Ref<Object> muzzle = Object::make("fire_box01", linkedObjs.front().get());
  muzzle->setLocalAngles({-90, 0, 0});
  tgtTrans.push_back(muzzle);
}

// Counts from 1 and stops at the first missing number: with boxes 01, 02 and 04, the last is not
// found. A null holder adds nothing.
void AttackAction::addMuzzles(const Object* holder, const std::string& name, int most, Vec3 turn) {
  for (int i = 1; holder && i <= most; ++i) {
    const Ref<Object> muzzle = holder->find(engine::formatText(name, i));
    if (!muzzle) return;
    muzzle->setLocalAngles(muzzle->localAngles() + turn);
    if (std::ranges::find(tgtTrans, muzzle) == tgtTrans.end()) tgtTrans.push_back(muzzle);
  }
}

// With three muzzles that take turns, calls yield 0, 1, 2, then 0 again. The result refers to a
// member that the next such call overwrites, so use it before asking again.
const AttackAction::Objects& AttackAction::muzzles() {
  if (!traits.oneBoxForEachShot || tgtTrans.empty()) return tgtTrans;
  nextMuzzle = {tgtTrans.at(fireIndex)};
  fireIndex = (fireIndex + 1) % tgtTrans.size();
  return nextMuzzle;
}

// A shot.

void AttackAction::Fire(int32_t idx, Ptr<DamageArea> da, OnActionCompleted cb) {
  // Queued before anything else, since with a delay of 0 ActionCompleted takes it off again within
  // this call. A negative delay starts neither branch, and the shot stays queued for its
  // projectile.
  indexes.push_back(idx);
  onCompleted = std::move(cb);
  damageArea = std::move(da);
  if (traits.delay == 0) ActionCompleted();
  if (traits.delay > 0) run(CallBack(traits.delay));
  PlaySound();
}

void AttackAction::Fire(int32_t idx, Ptr<DamageArea> da, OnTargetHit hitCB, OnActionCompleted completedCB) {
  onHit = std::move(hitCB);
  // A virtual call, so a subclass that overrides only the shorter Fire is still reached.
  Fire(idx, std::move(da), std::move(completedCB));
}

void AttackAction::PlaySound() const {
  SoundManager::PlaySE(BattleResourceManager::GetSE(dsData->AsoundID), false);
}

Task AttackAction::CallBack(float delay) {
  // Reset raises attacks. If it goes from 3 to 4 during the wait, this shot belongs to the former
  // attack and is not reported.
  const uint32_t attack = attacks;
  co_await engine::seconds(delay);
  if (attack == attacks) ActionCompleted();
}

// shot is a place in the queue, not the shot's own index: with indexes {4, 5, 6}, shot 1 reports 5
// and leaves {4, 6}. The entry goes before the callbacks run, so they find the queue up to date,
// and hit holds the area should one of them call Reset.
void AttackAction::ActionCompleted(size_t shot) {
  Debug::Log("AttackAction ActionCompleted");
  if (!onCompleted || shot >= indexes.size()) return;
  const int32_t index = indexes[shot];
  indexes.erase(indexes.begin() + static_cast<ptrdiff_t>(shot));
  if (const Ptr<DamageArea> hit = damageArea)
    for (TileNode* tile : hit->area) onCompleted(tile, index, dsData->DeffectID, dsData->DsoundID);
}

// fireIndex is left alone, so the next attack goes on with the muzzle whose turn it is.
void AttackAction::Reset() {
  ++attacks;
  genNum = 0;
  damageArea = nullptr;
  indexes.clear();
}

// Takes one shot a step: three shots fired in one frame show their effects over three steps.
void AttackAction::onStep() {
  if (genNum <= 0) return;
  --genNum;
  GenEffect();
}

Ref<Object> AttackAction::spawn(const std::string& effectID, Vec3 pos, Quat rot, Object* parent) {
  return EffectManager::isNamed(effectID) ? EffectManager::Spawn(effectID, pos, rot, parent) : nullptr;
}
Ref<Object> AttackAction::spawn(const std::string& effectID, const Object& at) {
  return spawn(effectID, at.position(), at.rotation());
}
