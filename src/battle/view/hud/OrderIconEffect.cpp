/*
 * Plays all tweens of its object forward together; stopping rewinds and disables each of them.
 */
#include "battle/view/hud/OrderIconEffect.h"

#include "engine/tween/Tweener.h"

COMPONENT(OrderIconEffect, PlayEffect, StopEffect)

void OrderIconEffect::PlayEffect() {
  for (const auto& tween : object().components<engine::Tweener>()) tween->playForward();
}

void OrderIconEffect::StopEffect() {
  for (const auto& tween : object().components<engine::Tweener>()) {
    tween->reset();
    tween->setEnabled(false);
  }
}
