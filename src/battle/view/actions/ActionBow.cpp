/*
 * `Aim` collects the effects it spawns at the muzzles, and `Fire` despawns them once the volley's
 * own `Fire` has run.
 */
#include "battle/view/actions/ActionBow.h"

#include "assets/effects/Effect.h"
#include "wire/master/skills.h"

void ActionBow::Aim() {
  for (const auto& muzzle : tgtTrans) {
    const Ref<Object> light = spawn(dsData->AeffectID, muzzle->position(), muzzle->rotation(), muzzle.get());
    if (!light) continue;
    light->setLocalAngles(light->localAngles() + engine::Vec3(0, -90, 0));
    if (const auto effect = light->component<Effect>()) effOpenFire.push_back(effect);
  }
}

void ActionBow::Fire(int32_t idx, Ptr<DamageArea> da, OnActionCompleted cb) {
  ActionGunVolley::Fire(idx, std::move(da), std::move(cb));
  // The exchange empties the list first, so a second shot without aiming finds nothing to despawn.
  for (const auto& effect : std::exchange(effOpenFire, {}))
    if (effect) effect->Despawn();
}

void ActionBow::GenEffect() {
  for (const auto& muzzle : muzzles()) shoot(*muzzle);
}
