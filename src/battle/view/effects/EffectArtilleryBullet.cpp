/*
 * Flies a bullet towards a fixed point, step by step, until it is near enough or its time is up.
 * The hit only hides it; the next step reports to the callback and destroys the object.
 */
#include "battle/view/effects/EffectArtilleryBullet.h"

#include "engine/core/Engine.h"
#include "engine/math/angles.h"
#include "engine/view/MeshView.h"
#include "engine/view/ParticleSystem.h"

COMPONENT(EffectArtilleryBullet, detonationDistance)

using engine::Vec3;

void EffectArtilleryBullet::onCreated() {
  particles = object().componentsInChildren<engine::ParticleSystem>(true);
  meshRenderer = componentInChildren<engine::MeshView>(true);
}

void EffectArtilleryBullet::Setup(bool isLead, Vec3 tgtPos, float speed, float align, int32_t idx,
                                  OnFinished cb) {
  leader = isLead;
  targetPos = tgtPos;
  hasTarget = true;
  velocity = speed;
  alignSpeed = align;
  fireIndex = idx;
  callBack = std::move(cb);
  SetActive(true);
}

void EffectArtilleryBullet::onFixedStep() {
  const float dt = engine::Engine::get().clock.delta();
  if (isHit) {
    // A frame may have several steps, and it is only gone at its end.
    if (const auto finished = std::exchange(callBack, nullptr)) finished(*this, fireIndex, leader);
    return object().destroy();
  }
  // Turning comes before moving, because the step below follows the new forward direction.
  if (hasTarget) turnToTarget(dt);
  const Vec3 at = object().position(), way = targetPos - at;
  // The left side is a squared distance, so a detonationDistance of 9 is reached 3 units from the
  // target. Without a target only the time ends the flight.
  if ((hasTarget && dot(way, way) <= detonationDistance) || timer >= lifeTime) OnHit();
  object().setPosition(at + object().forward() * dt * velocity);
  timer += dt;
}

void EffectArtilleryBullet::turnToTarget(float dt) {
  const Vec3 way = targetPos - object().position();
  // At the target itself there is no direction to look in.
  if (way == Vec3(0)) return;
  // The share is capped at 1 to avoid overshooting: 0.02 s at an alignSpeed of 5 turns a tenth of
  // the way.
  object().setRotation(
      engine::nlerp(object().rotation(), engine::lookRotation(way), std::min(1.0f, dt * alignSpeed)));
}

void EffectArtilleryBullet::OnHit() {
  SetActive(false);
  isHit = true;
  timer = 0;
  StopTrailEffect();
}

void EffectArtilleryBullet::Reset() {
  leader = hasTarget = isHit = false;
  callBack = nullptr;
  targetPos = {};
  timer = 0;
  SetActive(false);
}

// Only the mesh is switched, so the object keeps stepping and can still report its hit.
void EffectArtilleryBullet::SetActive(bool b) {
  if (meshRenderer) meshRenderer->setEnabled(b);
}

void EffectArtilleryBullet::StopTrailEffect() {
  for (const auto& trail : particles) trail->stop();
}
