/*
 * Adds up unscaled time each frame and destroys the object once the sum exceeds DestroyTime.
 */
#include "battle/view/effects/csDestroiyEffect.h"

#include "engine/core/Engine.h"

COMPONENT(csDestroiyEffect, DestroyTime)

void csDestroiyEffect::onStep() {
  acculmatedDt += engine::Engine::get().clock.realDelta();
  if (DestroyTime > 0 && acculmatedDt > DestroyTime) object().destroy();
}
