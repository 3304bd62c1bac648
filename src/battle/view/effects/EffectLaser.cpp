/*
 * Drives the width of a line through three states: it grows by factor each frame, stays at Width
 * for a while, then shrinks to zero. Reset, also run on disabling, goes back to a line without
 * width. Each frame also lays the line anew from the object's position and shifts the texture
 * along it.
 */
#include "battle/view/effects/EffectLaser.h"

#include "core/async/GetOrAddComponent.h"
#include "engine/core/Engine.h"
#include "engine/view/LineView.h"

#include <cmath>

COMPONENT(EffectLaser, Width, Offset, MaxLength, StartColor, EndColor, _Material, time, factor)

void EffectLaser::onCreated() {
  _LineRenderer = GetOrAddComponent<engine::LineView>(*this);
  _LineRenderer->materials = {_Material};
  _LineRenderer->startColor = StartColor;
  _LineRenderer->endColor = EndColor;
  Reset();
}

void EffectLaser::Reset() {
  LaserState = State::Start;
  CurrentWidth = 0;
  _LineRenderer->startWidth = _LineRenderer->endWidth = 0;
}

void EffectLaser::onStep() {
  if (LaserState == State::End) CurrentWidth = std::max(0.0f, CurrentWidth - factor);
  if (LaserState == State::Start) {
    // With a Width of 1.5 and a factor of 0.1 this takes about 15 frames.
    CurrentWidth = std::min(Width, CurrentWidth + factor);
    if (CurrentWidth >= Width) {
      // Leaving Start at once makes sure that the delay is started a single time.
      LaserState = State::Loop;
      run(DelayLoopFunction(time));
    }
  }
  _LineRenderer->startWidth = _LineRenderer->endWidth = CurrentWidth;
  if (!std::isfinite(MaxLength)) return;
  const engine::Vec3 at = object().position();
  _LineRenderer->points = {at, at + object().forward() * (MaxLength - 1)};
  if (!_Material) return;
  // Wrapping at 1000 seconds keeps the float precise in long sessions.
  const auto now = static_cast<float>(std::fmod(engine::Engine::get().clock.time(), 1000.0));
  _Material->textureOffset = {now * -30 * Offset, 0};
  _Material->textureScale.x = MaxLength / 10;
}

Task EffectLaser::DelayLoopFunction(float time) {
  co_await engine::seconds(time);
  LaserState = State::End;
}
