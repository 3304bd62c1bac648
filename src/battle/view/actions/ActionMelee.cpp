/*
 * Hangs a copy of the action's effect on each muzzle and shows its trail while the blade strikes.
 * Init gathers the trails and switches them off, Fire switches them on, and Stop, in the header,
 * switches them off again.
 */
#include "battle/view/actions/ActionMelee.h"

#include "assets/effects/EffectManager.h"
#include "engine/view/LineView.h"
#include "wire/master/skills.h"

void ActionMelee::Init(Ptr<BattleActionDSData> src, Unit& unit, const Objects& weaponGOs) {
  // The base must go first: it sets dsData and fills tgtTrans, which SetupTrail reads.
  AttackAction::Init(std::move(src), unit, weaponGOs);
  SetupTrail();
}

void ActionMelee::SetupTrail() {
  const auto& manager = EffectManager::instance;
  const Ref<Object> source = manager ? manager->getEffect(dsData->AeffectID) : nullptr;
  if (!source) return;
  for (const auto& muzzle : tgtTrans) {
    const Ref<Object> copy = source->clone(muzzle.get());
    copy->setLocalPosition({0, 0, 0});
    copy->setLocalRotation({});
    copy->setLocalScale({1, 1, 1});
    copy->setActive(true);
    // A copy without a TrailView stays in place but is not switched by show.
    if (const auto trail = copy->component<engine::TrailView>()) trailRenderers.push_back(trail);
  }
  show(false);
}

void ActionMelee::Fire(int32_t idx, Ptr<DamageArea> da, OnActionCompleted cb) {
  AttackAction::Fire(idx, std::move(da), std::move(cb));
  show(true);
}

void ActionMelee::show(bool isShown) {
  for (const auto& trail : trailRenderers)
    if (trail) trail->setEnabled(isShown);
}
