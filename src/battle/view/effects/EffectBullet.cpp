/*
 * Moves a point forward in a straight line and ends the effect when it meets a fighter or has
 * lived for lifeTime. Init makes the point once, before the base class takes over, and onEnabled
 * puts it back to the start for the next flight. Each fixed step looks ahead first and moves
 * afterwards.
 */
#include "battle/view/effects/EffectBullet.h"

#include "core/Common.h"
#include "engine/core/Engine.h"
#include "engine/view/Collider.h"

COMPONENT(EffectBullet, velocity)

void EffectBullet::Init(const std::string& id, OnCompleted cb) {
  if (!Inited()) CreateDetector();
  Effect::Init(id, std::move(cb));
}

void EffectBullet::CreateDetector() { tran = Object::make("detector", &object()); }

void EffectBullet::onEnabled() {
  isHit = false;
  timer = 0;
  if (tran) tran->setLocalPosition({0, 0, 0});
}

void EffectBullet::onFixedStep() {
  Object* moving = mover();
  if (isHit || !moving) return;
  const float dt = engine::Engine::get().clock.delta(), step = dt * velocity;
  // The ray is by default as long as the step, so a fast bullet cannot jump over a fighter: at
  // velocity 50 and a step of 0.02 s it looks 1 unit ahead.
  isHit = needRaycast && meetsFighter(*moving, step);
  if (isHit || timer >= lifeTime) Despawn();
  moving->setPosition(moving->position() + moving->forward() * step);
  timer += dt;
}

// Who fires stands within his own collider, which a ray meets at once.
bool EffectBullet::meetsFighter(const Object& moving, float step) const {
  const engine::Ray ray{moving.position(), moving.forward()};
  return std::ranges::any_of(engine::castRay(ray, Common::LAYER_MASK_FIGHT, reach(step)),
                             [](const engine::RayHit& hit) { return hit.distance > 0; });
}
