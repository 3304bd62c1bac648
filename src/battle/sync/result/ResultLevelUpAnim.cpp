/*
 * Moves its object between two points while fading it out, using tweens that it adds itself. The
 * end points are read once, on creation.
 */
#include "battle/sync/result/ResultLevelUpAnim.h"

#include "engine/ui/widgetTweens.h"

COMPONENT(ResultLevelUpAnim, fromPos, toPos)

void ResultLevelUpAnim::onCreated() {
  flight = object().add<engine::TweenPosition>();
  flight->from = fromPos;
  flight->to = toPos;
  fading = object().add<engine::TweenAlpha>();
  fading->from = 1;
  fading->to = 0;
  flight->duration = fading->duration = duration;
  // Both tweens last equally long, so the sign has faded by the time it is hidden.
  flight->finished.add(this, [this] { object().setActive(false); });
  object().setActive(false);
}

void ResultLevelUpAnim::Play() {
  object().setActive(true);
  flight->restart(true);
  fading->restart(true);
}
