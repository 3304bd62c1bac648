/*
 * Shoots bullets toward one tile of the damage area. `Fire` stores that tile's position, and
 * `shoot` reads it for the direction, so `Fire` has to come first.
 */
#include "battle/view/actions/ActionGunVolley.h"

#include "battle/combat/DamageArea.h"
#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"
#include "battle/view/effects/EffectBullet.h"
#include "core/Debug.h"
#include "engine/math/angles.h"
#include "wire/master/skills.h"

// A burst goes to the far end of its area.
void ActionGunVolley::Fire(int32_t idx, Ptr<DamageArea> da, OnActionCompleted cb) {
  // The area is copied, not moved, as it is still read below.
  AttackAction::Fire(idx, da, std::move(cb));
  ++genNum;
  Ref<TileNode> target = da ? da->beginNode : nullptr;
  if (traits.oneBoxForEachShot && da && !da->area.empty()) target = da->area.back();
  if (!target) return Debug::LogError("Fire no damage Area");
  targetPos = target->object().position();
}

void ActionGunVolley::Reset() {
  AttackAction::Reset();
  fireIndex = 0;
}

void ActionGunVolley::GenEffect() {
  for (const auto& muzzle : muzzles()) {
    spawn(dsData->AeffectID, *muzzle);
    shoot(*muzzle);
  }
}

void ActionGunVolley::shoot(const Object& muzzle) const {
  // The direction is taken from the unit, not from the muzzle, so bullets from several muzzles fly
  // parallel.
  const auto way = engine::lookRotation(targetPos - linkedUnit->object().position());
  const Ref<Object> shot = spawn(dsData->WeffectID, muzzle.position() - engine::Vec3(0, 0.3f, 0), way);
  if (const auto bullet = shot ? shot->component<EffectBullet>() : nullptr) {
    // Only an area of a single tile makes the bullet use a raycast.
    bullet->needRaycast = damageArea && damageArea->area.size() == 1;
    bullet->lifeTime = 5;
  }
}
