/*
 * Keeps one bit for each element and moves the elements between two parents to match. The setters
 * change bits and then call updatePosition, which does nothing when the bits are as they were last
 * time.
 */
#include "ui/widgets/AutoRepositionStackBar.h"

#include "engine/ui/Grid.h"

COMPONENT(AutoRepositionStackBar, OnGrid, OffGrid, grid, elements)

std::vector<bool>& AutoRepositionStackBar::bits() {
  // At first the bits are taken from the scene: an element that stands within OnGrid is on.
  if (onOfBit.size() != elements.size())
    for (const auto& element : elements) onOfBit.push_back(element->isWithin(*OnGrid));
  return onOfBit;
}

void AutoRepositionStackBar::setAllBit(bool onoff) {
  bits().assign(elements.size(), onoff);
  updatePosition();
}

void AutoRepositionStackBar::setOnOffBitByPos(int32_t pos, bool onoff) {
  if (pos < 0 || static_cast<size_t>(pos) >= elements.size()) return;
  bits()[static_cast<size_t>(pos)] = onoff;
  updatePosition();
}

void AutoRepositionStackBar::setOnOffBitByKilnObject(const Object& obj, bool onoff) {
  const auto found = std::ranges::find(elements, &obj, &Ref<Object>::get);
  if (found != elements.end()) setOnOffBitByPos(static_cast<int32_t>(found - elements.begin()), onoff);
}

void AutoRepositionStackBar::updatePosition() {
  if (bits() == PreonOfBit) return;
  // All go off first and return in the order of `elements`. If B alone were added to A and C, it
  // would come behind C.
  for (const auto& element : elements) element->setParent(OffGrid.get(), Object::Keep::local);
  for (size_t i = 0; i < elements.size(); ++i)
    if (onOfBit[i]) elements[i]->setParent(OnGrid.get(), Object::Keep::local);
  PreonOfBit = onOfBit;
  grid->place();
}
