/*
 * Opens a box by scaling and fading it in, and closes it on a click. The close button is off until
 * the scaling has run forward to its end.
 */
#include "battle/sync/result/ResultBonusRewardPanel.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgetTweens.h"

COMPONENT(ResultBonusRewardPanel, labelRewardName, buttonClose, scaleTweener, alphaTweener)

void ResultBonusRewardPanel::onCreated() {
  OnePerScene::onCreated();
  scaleTweener->setFactor(0);
  alphaTweener->setFactor(0);
  scaleTweener->finished.add(this, [this] {
    // The end of a backward run must not enable the button.
    if (scaleTweener->direction() > 0) buttonClose->setEnabled(true);
  });
  buttonClose->clicked.add(this, &ResultBonusRewardPanel::OnCloseClick);
  // Puts the box into its closed state from the start: button off, object inactive.
  OnCloseClick();
}

Task ResultBonusRewardPanel::Setup(int32_t, int32_t, int32_t) { co_await engine::nextFrame(); }

void ResultBonusRewardPanel::Play() {
  object().setActive(true);
  scaleTweener->playForward();
  alphaTweener->playForward();
}

void ResultBonusRewardPanel::OnCloseClick() {
  buttonClose->setEnabled(false);
  object().setActive(false);
}
