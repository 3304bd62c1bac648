/*
 * Puts a copy of the given model under this object as its body, then leaves the flight to the base
 * class. The overridden hooks switch that body and the trail.
 */
#include "battle/view/effects/EffectGrenade.h"

#include "engine/view/LineView.h"

COMPONENT(EffectGrenade)

void EffectGrenade::onCreated() { trailRenderer = componentInChildren<engine::TrailView>(true); }

void EffectGrenade::Setup(bool isLead, Ref<Object> obj, engine::Vec3 tgtPos, float speed, float align,
                          int32_t idx, OnFinished cb) {
  if (obj) {
    // The copy's local pose is cleared so that it sits exactly on the flying object, however the
    // original was held.
    grenadeGO = obj->clone(&object());
    grenadeGO->rename("grenade");
    grenadeGO->setLocalPosition({0, 0, 0});
    grenadeGO->setLocalRotation({});
    grenadeGO->setLocalScale({1, 1, 1});
    grenadeGO->setLayer(object().layer);
  }
  Setup(isLead, tgtPos, speed, align, idx, std::move(cb));
}

void EffectGrenade::SetActive(bool b) {
  if (grenadeGO) grenadeGO->setActive(b);
}
void EffectGrenade::StopTrailEffect() {
  if (trailRenderer) trailRenderer->setEnabled(false);
}
void EffectGrenade::Reset() {
  EffectArtilleryBullet::Reset();
  // StopTrailEffect has switched the trail off, so a reset must switch it on again.
  if (trailRenderer) trailRenderer->setEnabled(true);
}
