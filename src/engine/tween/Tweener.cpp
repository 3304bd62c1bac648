/*
 * Carries factor_ between 0 and 1 by the time passed and hands it, bent by the curve, to show,
 * where a ValueTween sets its object's value. play sets the direction and enables the component,
 * and onStep then does the work. reset, finish and setFactor only move the factor and neither
 * enable nor disable it.
 */
#include "engine/tween/Tweener.h"

#include "engine/core/Engine.h"

#include <cmath>

namespace engine {

COMPONENT(Tweener, delay, duration, style, curve, points, gameTime, group, playForward, playReverse, toggle,
          reset)
COMPONENT(TweenPosition, from, to, worldSpace)
COMPONENT(TweenScale, from, to)
COMPONENT(TweenRotation, from, to)

void Tweener::onFirstActive() { show(bend(factor_)); }

void Tweener::play(bool forward) {
  direction_ = forward ? 1 : -1;
  waited_ = 0;
  setEnabled(true);
}

void Tweener::restart(bool forward) {
  // Set before reset, which reads it to choose the end to begin from.
  direction_ = forward ? 1 : -1;
  reset();
  play(forward);
}

void Tweener::reset() {
  waited_ = 0;
  setFactor(direction_ > 0 ? 0.0f : 1.0f);
}

void Tweener::finish() { setFactor(direction_ > 0 ? 1.0f : 0.0f); }

void Tweener::setFactor(float factor) {
  factor_ = glm::clamp(factor, 0.0f, 1.0f);
  show(bend(factor_));
}

void Tweener::onStep() {
  const Clock& clock = Engine::get().clock;
  float passed = gameTime ? clock.delta() : clock.realDelta();
  if (waited_ < delay) {
    waited_ += passed;
    if (waited_ < delay) return;
    // Time beyond the delay counts: with a delay of 0.5 and 0.52 waited, 0.02 goes into the
    // motion.
    passed = waited_ - delay;
  }
  factor_ += static_cast<float>(direction_) * (duration > 0 ? passed / duration : 1);
  const bool over = direction_ > 0 ? factor_ >= 1 : factor_ <= 0;
  if (style == Style::once && over) {
    // Clamps the overshoot, so that the end itself is shown.
    setFactor(factor_);
    setEnabled(false);
    finished.raise();
    return;
  }
  if (style == Style::loop) {
    // Works both ways: 1.1 becomes 0.1, and -0.1 becomes 0.9.
    factor_ -= std::floor(factor_);
  } else if (style == Style::pingPong && over) {
    // The overshoot is reflected: going forward, 1.2 becomes 0.8 and the direction turns.
    const float beyond = std::fmod(factor_ > 1 ? factor_ - 1 : -factor_, 1.0f);
    factor_ = direction_ > 0 ? 1 - beyond : beyond;
    direction_ = -direction_;
  }
  show(bend(factor_));
}

float Tweener::bend(float factor) const { return points.empty() ? ease(curve, factor) : points.at(factor); }

Vec3 TweenPosition::value() const { return worldSpace ? object().position() : object().localPosition(); }
void TweenPosition::setValue(Vec3 position) {
  worldSpace ? object().setPosition(position) : object().setLocalPosition(position);
}
Vec3 TweenScale::value() const { return object().localScale(); }
void TweenScale::setValue(Vec3 scale) { object().setLocalScale(scale); }
Vec3 TweenRotation::value() const { return object().localAngles(); }
void TweenRotation::setValue(Vec3 angles) { object().setLocalAngles(angles); }

}  // namespace engine
