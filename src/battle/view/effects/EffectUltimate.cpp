/*
 * Puts attacker and defenders on a layer of their own and passes the clip's hit and end on to the
 * callbacks from Setup. onCreated connects to the event component among the children. At the end
 * the layers are restored, the end is reported and the effect despawns, in this order.
 */
#include "battle/view/effects/EffectUltimate.h"

#include "battle/units/Unit.h"
#include "battle/view/effects/UltimateAnimEvent.h"
#include "core/Common.h"
#include "core/geometry.h"

COMPONENT(EffectUltimate)

void EffectUltimate::onCreated() {
  object().layer = Common::LAYER_ULTIMATE;
  const auto events = componentInChildren<UltimateAnimEvent>(true);
  isHeard = events != nullptr;
  if (!isHeard) return;
  // The callback is looked up when the hit comes, so this can be connected before Setup has
  // provided it.
  events->targetHitCB = [this] {
    if (ultimateTargetHitCB) ultimateTargetHitCB();
  };
  events->completedCB = [this] { OnFinished(); };
  events->setWeaponEnableCB = [this](bool b) { OnSetWeaponEnable(b); };
}

void EffectUltimate::Setup(Unit& attacker, const std::vector<Ref<Unit>>& defenders, OnUltimateTargetHit hitCB,
                           OnUltimateCompleted completedCB) {
  atk = &attacker;
  units.emplace_back(&attacker);
  units.insert(units.end(), defenders.begin(), defenders.end());
  // The defenders must hold no null, as each is dereferenced here.
  for (const auto& unit : units) Common::SetLayer(Common::LAYER_ULTIMATE, unit->object());
  ultimateTargetHitCB = std::move(hitCB);
  ultimateCompletedCB = std::move(completedCB);
}

void EffectUltimate::OnSetWeaponEnable(bool b) {
  if (atk) atk->SetWeaponEnable(b);
}

void EffectUltimate::OnFinished() {
  // The living are back on the fight layer before the listener hears of the end.
  Reset();
  if (ultimateCompletedCB) ultimateCompletedCB();
  Despawn();
}

void EffectUltimate::Reset() {
  for (const auto& unit : units)
    if (unit && !unit->IsDead()) Common::SetLayer(Common::LAYER_FIGHT, unit->object());
  units.clear();
}
