/*
 * Plays or stops a booster's particles together with the objects of its flame. On creation the
 * particles are stopped and the light, if any, goes off.
 */
#include "robots/models/EffectEngineBoost.h"

#include "engine/view/ParticleSystem.h"

COMPONENT(EffectEngineBoost, lightGO, particleFlames, flameGOs)

void EffectEngineBoost::onCreated() {
  for (const auto& flame : particleFlames) flame->stop();
  if (lightGO) lightGO->setActive(false);
}

void EffectEngineBoost::Show(bool isShow) {
  for (const auto& flame : flameGOs) flame->setActive(isShow);
  for (const auto& flame : particleFlames) isShow ? flame->play() : flame->stop();
}
