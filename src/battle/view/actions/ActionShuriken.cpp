/*
 * Throws one blade for each shot. Fire leaves the report to the base's timer and notes the target;
 * a later onStep calls GenEffect, which spawns the blade.
 */
#include "battle/view/actions/ActionShuriken.h"

#include "battle/combat/DamageArea.h"
#include "battle/flow/TileNode.h"
#include "battle/view/effects/EffectBullet.h"
#include "engine/math/angles.h"
#include "wire/master/skills.h"

void ActionShuriken::Fire(int32_t idx, Ptr<DamageArea> da, OnActionCompleted cb) {
  // da is copied, not moved, because its beginNode is still read below.
  AttackAction::Fire(idx, da, std::move(cb));
  ++genNum;
  targetPos = da->beginNode->object().position() + engine::Vec3(0, 1, 0);
}

void ActionShuriken::GenEffect() {
  if (tgtTrans.empty()) return;
  const engine::Vec3 from = tgtTrans.front()->position();
  const Ref<Object> blade = spawn(dsData->WeffectID, from, engine::lookRotation(targetPos - from));
  if (const auto bullet = blade ? blade->component<EffectBullet>() : nullptr) {
    // The blade lives as long as the base waits to report the hit: 0.5 s.
    bullet->lifeTime = traits.delay;
    bullet->needRaycast = true;
  }
}
