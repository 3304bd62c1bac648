/*
 * Shows a star that is hidden at first, either finished at once or by a delayed animation of its
 * alpha and scale.
 */
#include "battle/sync/result/ResultBonusStar.h"

#include "engine/ui/Sprite.h"
#include "engine/ui/widgetTweens.h"

COMPONENT(ResultBonusStar, spriteStar, alphaTweener, scaleTweener)

void ResultBonusStar::onCreated() { spriteStar->setEnabled(false); }

std::array<Ref<engine::Tweener>, 2> ResultBonusStar::tweeners() const { return {alphaTweener, scaleTweener}; }

void ResultBonusStar::Show() {
  // The tweens are stopped first, so that they cannot overwrite the final values set next.
  for (const auto& tween : tweeners()) tween->setEnabled(false);
  alphaTweener->setValue(1);
  scaleTweener->setValue({1, 1, 1});
  spriteStar->setEnabled(true);
}

void ResultBonusStar::Play(float delay) {
  for (const auto& tween : tweeners()) {
    tween->delay = delay;
    tween->restart(true);
  }
  spriteStar->setEnabled(true);
}
