/*
 * Drives one alpha tween both ways: `Play` runs it forward, and `OnFinished` first turns it round,
 * then switches the object off.
 */
#include "ui/panels/BlackMaskPanel.h"

COMPONENT(BlackMaskPanel, tweener)

void BlackMaskPanel::onCreated() {
  instance = this;
  tweener->finished.add(this, &BlackMaskPanel::OnFinished);
  object().setActive(false);
}

void BlackMaskPanel::Play(OnFadedIn cbFadeIn, OnFadedOut cbFadeOut, float t) {
  fadeType = 0;
  onFadedIn = std::move(cbFadeIn);
  onFadedOut = std::move(cbFadeOut);
  tweener->duration = t;
  object().setActive(true);
  tweener->restart(true);
}

// Either action may play the mask anew: then what follows here belongs to the past.
void BlackMaskPanel::OnFinished() {
  if (fadeType == 0) {
    fadeType = 1;
    // Turned round before the action runs, so that a `Play` from inside it has the last word.
    tweener->playReverse();
    if (const auto action = std::exchange(onFadedIn, nullptr)) action();
  } else {
    object().setActive(false);
    onFadedIn = nullptr;
    if (const auto action = std::exchange(onFadedOut, nullptr)) action();
  }
}
