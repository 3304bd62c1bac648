/*
 * Turns what the fight asks of the unit into clips of one animator, whose timed calls report back.
 * SetupAnimator has to run first, since it provides the animator and the air or land suffix;
 * UpdateAnimator then fills the controller's slots, and a change of weapon refills those for
 * attack and weapon idle. During the fight PlayAnim passes a single flag from state to state, and
 * lastAnimKey remembers which one is on. StartAttack plays the attack clip and, for an ultimate,
 * also starts the weapon's own effect, which reports to the FightManager.
 */
#include "battle/units/HumanoidUnit.h"

#include "battle/combat/DamageArea.h"
#include "battle/combat/FightManager.h"
#include "battle/flow/BattleResourceManager.h"
#include "battle/flow/TileNode.h"
#include "battle/units/Weapon.h"
#include "core/Debug.h"
#include "engine/animation/Animator.h"
#include "engine/math/Random.h"
#include "engine/tween/motions.h"
#include "robots/models/RobotAnimDefine.h"
#include "robots/models/RobotAnimManager.h"
#include "robots/models/UnitModel.h"

#include <algorithm>

COMPONENT(HumanoidUnit)

using Anim = RobotAnimDefine;
using Resources = BattleResourceManager;

namespace {

// The controller's slot, and the base id of the clip that goes into it.
struct Motion {
  Anim::Name slot, id;
};
constexpr Motion standing[]{
    {Anim::ANIM_OVERRIDE_BLOCK, Anim::ANIM_BLOCK},   {Anim::ANIM_OVERRIDE_DODGE, Anim::ANIM_DODGE},
    {Anim::ANIM_OVERRIDE_DOWN, Anim::ANIM_DOWN},     {Anim::ANIM_OVERRIDE_HURT, Anim::ANIM_HURT},
    {Anim::ANIM_OVERRIDE_IDLE_A, Anim::ANIM_IDLE_A}, {Anim::ANIM_OVERRIDE_IDLE_B, Anim::ANIM_IDLE_B},
    {Anim::ANIM_OVERRIDE_IDLE_C, Anim::ANIM_IDLE_C}};
constexpr Motion walking[]{{Anim::ANIM_OVERRIDE_MOVE, Anim::ANIM_MOVE},
                           {Anim::ANIM_OVERRIDE_JUMP, Anim::ANIM_JUMP}};
// These ids are used as they stand, without the air or land suffix the other motions get.
constexpr Motion teleporting[]{{Anim::ANIM_OVERRIDE_TELEPORT_START, Anim::ANIM_TELEPORT_START},
                               {Anim::ANIM_OVERRIDE_TELEPORT_END, Anim::ANIM_TELEPORT_END}};

// The fight goes on only when a clip says so: one that is missing still does.
struct Call {
  Anim::Name slot;
  float length;
  const char* operation;
};
constexpr Call calls[]{{Anim::ANIM_OVERRIDE_BLOCK, 0.5f, "OnBlockCompleted"},
                       {Anim::ANIM_OVERRIDE_DODGE, 0.5f, "OnDodgeCompleted"},
                       {Anim::ANIM_OVERRIDE_DOWN, 1, "OnDownCompleted"},
                       {Anim::ANIM_OVERRIDE_HURT, 0.5f, "OnHurtCompleted"},
                       {Anim::ANIM_OVERRIDE_IDLE_A, 2.5f, "OnIdleCompleted"},
                       {Anim::ANIM_OVERRIDE_IDLE_B, 2.5f, "OnIdleCompleted"},
                       {Anim::ANIM_OVERRIDE_IDLE_C, 2.5f, "OnIdleCompleted"},
                       {Anim::ANIM_OVERRIDE_IDLE_D, 2.5f, "OnIdleCompleted"}};

}  // namespace

// Clips.

void HumanoidUnit::SetupAnimator() {
  animSuffix = isAir() ? Anim::ANIM_AIR_SUFFIX : Anim::ANIM_LAND_SUFFIX;
  animator = unitModel->component<engine::Animator>();
  // A model without an animator of its own gets one on the unit's object.
  if (!animator) animator = object().add<engine::Animator>();
  animator->setController("animator/Robot_Battle");
}

void HumanoidUnit::PrepareAnims() {
  for (const char* id : {Anim::ANIM_IDLE_A, Anim::ANIM_IDLE_B, Anim::ANIM_IDLE_C, Anim::ANIM_BLOCK,
                         Anim::ANIM_DOWN, Anim::ANIM_DODGE})
    Resources::PrepareRobotAnim(id + animSuffix);
  // The same choice as in UpdateAnimator: a unit of the Special kind teleports, all others move
  // and jump. If the two differed, clips would be prepared that no slot uses.
  if (moveType == Common::Landform::Special)
    for (const Motion& motion : teleporting) Resources::PrepareRobotAnim(motion.id);
  else
    for (const Motion& motion : walking) Resources::PrepareRobotAnim(motion.id + animSuffix);
}

void HumanoidUnit::UpdateAnimator() {
  setClip(Anim::ANIM_OVERRIDE_START, Anim::ANIM_NONE + animSuffix);
  for (const Motion& motion : standing) setClip(motion.slot, motion.id + animSuffix);
  if (moveType == Common::Landform::Special)
    for (const Motion& motion : teleporting) setClip(motion.slot, motion.id);
  else
    for (const Motion& motion : walking) setClip(motion.slot, motion.id + animSuffix);
  // Without a first weapon the slots for attack and weapon idle are not touched here.
  if (const Ref<Weapon> first = GetWeapon(0))
    UpdateAnimatorByWeaponChange(first->atkActionID(), first->idleActionID());
}

void HumanoidUnit::UpdateAnimatorByWeaponChange(const std::string& atkAnimID, const std::string& idleAnimID) {
  setClip(Anim::ANIM_OVERRIDE_ATTACK, atkAnimID + animSuffix);
  const bool hasIdle = RobotAnimManager::Instance()->HasAnim(idleAnimID + animSuffix);
  setClip(Anim::ANIM_OVERRIDE_IDLE_D, (hasIdle ? idleAnimID : Anim::ANIM_IDLE_C) + animSuffix);
}

void HumanoidUnit::setClip(const char* slot, const std::string& animID) {
  engine::ClipPtr clip = RobotAnimManager::Instance()->GetAnim(animID);
  if (!clip) clip = engine::Clip::load("robotanim/" + animID, standInFor(slot, animID));
  overrideController.set(slot, clip);
  animator->setClip(slot, clip, std::string_view(slot) == Anim::ANIM_OVERRIDE_START);
}

engine::Clip HumanoidUnit::standInFor(const std::string& slot, const std::string& animID) const {
  if (slot == Anim::ANIM_OVERRIDE_ATTACK) {
    // animID already carries the suffix, so it is added to the weapon's id as well before the two
    // are compared.
    const bool isUltimate = std::any_of(armedWeapons.begin(), armedWeapons.end(), [&](const auto& weapon) {
      return weapon->isUltimate() && weapon->atkActionID() + animSuffix == animID;
    });
    // An ultimate's effect reports its hits: other calls would use up the weapon again.
    if (isUltimate) return {.length = 1.2f, .calls = {{1.2f, "OnAttackCompleted"}}};
    // Stands for a whole attack: ready at 0.3 seconds, fired at 0.5, over at 1.2. The -1 is the
    // index that HitTaking::due reads as all shots still to come, so one call covers a weapon with
    // several.
    return {.length = 1.2f,
            .calls = {{0.3f, "OnWeaponReady"}, {0.5f, "OnWeaponFired", -1}, {1.2f, "OnAttackCompleted"}}};
  }
  for (const Call& call : calls)
    if (slot == call.slot) return {.length = call.length, .calls = {{call.length, call.operation}}};
  // The remaining slots, such as moving, jumping and teleporting, get half a second without any
  // call.
  return {.length = 0.5f};
}

// One flag at a time says what it does; "none" is no flag.

void HumanoidUnit::setFlag(const std::string& key, bool isOn) {
  if (key != Anim::ANIM_KEY_NONE) animator->set(key, isOn);
}

void HumanoidUnit::PlayAnim(const std::string& nextKey) {
  // Asking for the state that is already on changes nothing and does not start its clip afresh.
  if (nextKey == lastAnimKey) return;
  lastToPalyAni = nextKey;
  // The old flag goes off before the new one comes on, so two are not set at once.
  setFlag(lastAnimKey, false);
  lastAnimKey = nextKey;
  setFlag(lastAnimKey, true);
}

void HumanoidUnit::PlayIdleAnim(const std::string& forceAnimKey) {
  // Comes before the forced key as well: a dead unit is not brought out of its last pose.
  if (isDead) return;
  if (!forceAnimKey.empty()) return PlayAnim(forceAnimKey);
  const auto draws = static_cast<int32_t>(TOTAL_IDLE_PROPORTION.size());
  std::string key;
  // Each entry of the proportions is an index into the keys, so repeats are weights: {0, 0, 1}
  // draws key 0 twice as often as key 1. A key equal to the current one is drawn again, so the
  // entries must lead to at least two different keys or the loop would not end.
  do {
    const auto draw = static_cast<size_t>(engine::Random::presentation().range(0, draws));
    key = TOTAL_IDLE_KEY[static_cast<size_t>(TOTAL_IDLE_PROPORTION[draw])];
  } while (key == lastAnimKey);
  PlayAnim(key);
}

// Being hit.

void HumanoidUnit::PlayHurt() {
  PlayAnim(Anim::ANIM_KEY_HURT);
  // An earlier push may still be under way. It is stopped and the unit put back on its tile first,
  // so that quick hits do not add up and carry it off; the end of the push puts it back once more.
  engine::stopMotions(object(), false);
  placeAtTile();
  engine::punch(&object(), object().localRotation() * engine::Vec3(0, 0, -0.35f),
                {.seconds = 0.5f, .end = [this] { placeAtTile(); }});
}
void HumanoidUnit::PlayDodge() { PlayAnim(Anim::ANIM_KEY_DODGE); }
void HumanoidUnit::PlayBlock() { PlayAnim(Anim::ANIM_KEY_BLOCK); }

void HumanoidUnit::PlayDown() {
  engine::stopMotions(object(), false);
  setFlag(lastAnimKey, false);
  // Down is played directly instead of by its flag. The key is still noted, so that the next
  // PlayAnim sees a change of state.
  lastAnimKey = Anim::ANIM_KEY_DOWN;
  animator->play(Anim::ANIM_OVERRIDE_DOWN);
}

// Its attack.

void HumanoidUnit::SetWeaponEnable(bool b) {
  if (const Ref<Weapon> weapon = GetCurWeapon()) weapon->SetActive(b);
}

void HumanoidUnit::StartAttack(TileNode& tgtNode, const std::vector<Ref<Unit>>& targetList) {
  ShowWeapon(equipIndex);
  const Ref<Weapon> weapon = GetCurWeapon();
  Debug::Log("HumanoidUnit::StartAttack:", weapon && weapon->isUltimate());
  if (weapon && weapon->isUltimate()) {
    startUltimate(*weapon, tgtNode);
  } else {
    // Melee weapons and healing do not lock on to the targets.
    if (weapon && !weapon->isCombat() && !weapon->isHeal()) LockOnTarget(targetList);
    unitModel->UpdateHolderPos(tgtNode.object().position());
  }
  PlayAnim(Anim::ANIM_KEY_ATTACK);
  Unit::StartAttack(tgtNode, targetList);
}

void HumanoidUnit::startUltimate(Weapon& weapon, TileNode& tgtNode) {
  // An area already chosen is used if it has any tiles; otherwise the weapon works one out from
  // the unit's own tile and the target's.
  const bool isAimed = targetArea && !targetArea->area.empty();
  weapon.Ultimate(
      isAimed ? targetArea : weapon.GetDamageArea(*curNode, tgtNode), weapon.times(),
      [](Unit& src, Ref<Unit> target) { FightManager::instance->UnitUltimateFired(src, target); },
      [](Unit& src) { FightManager::instance->UnitUltimateCompleted(src); });
}

void HumanoidUnit::AttackEnded(const StartAttackResult& atkResult) {
  PlayIdleAnim();
  Unit::AttackEnded(atkResult);
}

void HumanoidUnit::DefendEnded(const StartAttackResult& atkResult) {
  PlayIdleAnim();
  Unit::DefendEnded(atkResult);
}
