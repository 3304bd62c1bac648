/*
 * Puts a marker at a point or under an object, shifted by offset in both cases.
 */
#include "battle/view/hud/SelectionIndicator.h"

COMPONENT(SelectionIndicator, offset)

void SelectionIndicator::Show(engine::Vec3 pos) {
  object().setPosition(pos + offset);
  object().setActive(true);
}

void SelectionIndicator::Show(Object& follow) {
  object().setParent(&follow);
  object().setLocalPosition(offset);
  object().setActive(true);
}

void SelectionIndicator::Hide(bool unlink) {
  // Without unlink the marker stays a child of the object that it followed.
  if (unlink) object().setParent(nullptr);
  object().setActive(false);
}
