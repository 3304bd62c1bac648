/*
 * Fades an object through its alpha tween. Opening activates the object before the tween plays
 * forward; closing plays it in reverse, and the finished handler then switches the object off.
 */
#include "battle/view/hud/FadingPanel.h"

#include "core/async/GetOrAddComponent.h"
#include "engine/ui/widgetTweens.h"

COMPONENT(FadingPanel, content)

void FadingPanel::onCreated() {
  tweener = GetOrAddComponent<engine::TweenAlpha>(*this);
  tweener->setEnabled(false);  // it would play when the panel is first shown
  tweener->finished.add(this, [this] {
    const bool isIn = tweener->direction() > 0;
    // This comes before ended, so listeners find a closed panel already switched off.
    if (!isIn) object().setActive(false);
    ended(isIn);
  });
  if (content) content->setActive(false);
  object().setActive(false);
}

void FadingPanel::open() {
  object().setActive(true);
  if (content) content->setActive(true);
  tweener->playForward();
}

void FadingPanel::close() {
  if (content) content->setActive(false);
  tweener->playReverse();
}
