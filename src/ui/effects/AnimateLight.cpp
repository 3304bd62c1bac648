/*
 * Scales a light's first colour and intensity by two curves as time passes. Both are kept at the
 * first activation, so `apply` multiplies the originals and nothing builds up.
 */
#include "ui/effects/AnimateLight.h"

#include "engine/core/Engine.h"

COMPONENT(AnimateLight, time, duration, colourOverLifetime, intensityOverLifetime, loop, autoDestruct)

void AnimateLight::onFirstActive() {
  const auto light = component<engine::Light>();
  startColour = light->color;
  startIntensity = light->intensity;
  apply(0);
}

void AnimateLight::apply(float way) {
  const auto light = component<engine::Light>();
  light->color = startColour * colourOverLifetime.at(way);
  light->intensity = startIntensity * intensityOverLifetime.at(way);
}

void AnimateLight::onStep() {
  if (!evaluating) return;
  // With a duration of 1, going from 0.95 to 1.05 restarts a loop at 0; otherwise time is held at
  // 1 and the end is drawn once more.
  if (time < duration && (time += engine::Engine::get().clock.delta()) > duration) {
    if (autoDestruct) return object().destroy();
    evaluating = loop;
    time = loop ? 0 : duration;
  }
  if (time <= duration) apply(duration > 0 ? time / duration : 1);
}

void AnimateLight::onDisabled() {
  time = 0;
  evaluating = true;
  apply(0);
}
