/*
 * Ends an effect once lifeTime has run out after it is enabled, by handing its id and object to
 * the callback from Init.
 */
#include "assets/effects/Effect.h"

COMPONENT(Effect, lifeTime)

void Effect::Init(const std::string& id, OnCompleted cb) {
  if (std::exchange(isInited, true)) return;
  effectID = id;
  completedCB = std::move(cb);
}

void Effect::Despawn() {
  if (completedCB) completedCB(effectID, object());
}

void Effect::onEnabled() {
  if (lifeTime > 0) run(DelayDespawn(lifeTime));
}

Task Effect::DelayDespawn(float delay) {
  co_await engine::seconds(delay);
  Despawn();
}
