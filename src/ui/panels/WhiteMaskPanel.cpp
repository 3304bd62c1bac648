/*
 * Fades a mask in for type 1, from 0 to 1, and out for other types. The object is active from Play
 * on; after type 0 it hides itself.
 */
#include "ui/panels/WhiteMaskPanel.h"

COMPONENT(WhiteMaskPanel, tweener)

void WhiteMaskPanel::onCreated() {
  instance = this;
  tweener->finished.add(this, &WhiteMaskPanel::OnTweenFinished);
  object().setActive(false);
}

void WhiteMaskPanel::Play(int32_t fType, float duration) {
  fadeType = fType;
  tweener->from = fType == 1 ? 0.0f : 1.0f;
  tweener->to = 1 - tweener->from;
  tweener->duration = duration;
  object().setActive(true);
  tweener->restart(true);
}

void WhiteMaskPanel::OnTweenFinished() {
  if (fadeType == 0) Hide();
}
