/*
 * Keeps the smoke off at first, then emits it from 0.4 to 0.6 seconds after enabling.
 */
#include "battle/view/effects/EffectTeleportEnd.h"

#include "engine/view/ParticleSystem.h"

COMPONENT(EffectTeleportEnd, smoke)

void EffectTeleportEnd::onFirstActive() { smoke->emits = false; }

Task EffectTeleportEnd::EmitSmoke() {
  co_await engine::seconds(0.4f);
  smoke->emits = true;
  co_await engine::seconds(0.2f);
  smoke->emits = false;
}
