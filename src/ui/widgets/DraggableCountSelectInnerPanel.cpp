/*
 * Keeps the number as text in qInput, which getValue parses anew each time, and lets the player
 * change it in four ways. Buttons, typing, dragging and the slider all end in change, which clamps
 * through setValue and then fires onQupdate. A setValue from other code fires nothing. Whatever
 * alters the number or a bound also calls showPlace, so that the slider follows.
 */
#include "ui/widgets/DraggableCountSelectInnerPanel.h"

#include "assets/ButtonAddSound.h"
#include "engine/core/Engine.h"
#include "engine/input/Input.h"
#include "engine/text/numbers.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/TextInput.h"
#include "ui/buttons/DragDetection.h"

#include <cmath>

COMPONENT(DraggableCountSelectInnerPanel, buttonUp, buttonDown, qInput, Direction, dragDetect, slider,
          leastLabel, mostLabel)

using Self = DraggableCountSelectInnerPanel::Self;

Self DraggableCountSelectInnerPanel::setMin(int64_t value) {
  minq = value;
  showPlace();
  return this;
}
Self DraggableCountSelectInnerPanel::setMax(int64_t value) {
  maxq = value;
  maxqSetted = true;
  showPlace();
  return this;
}
Self DraggableCountSelectInnerPanel::setdefInput(const std::string& text) {
  qInput->text = given = text;
  showPlace();
  return this;
}

int64_t DraggableCountSelectInnerPanel::getValue() const {
  return engine::toNumber<int64_t>(*qInput->text).value_or(0);
}
void DraggableCountSelectInnerPanel::setValue(int64_t value) {
  // The lower bound is applied last, so it wins should the two ever cross.
  qInput->text = given = engine::toText(std::max(std::min(value, maxq), minq));
  showPlace();
}

void DraggableCountSelectInnerPanel::change(int64_t value) {
  setValue(value);
  onQupdate();
}

// The first digit replaces what the player has not typed himself: he does not have to erase it.
void DraggableCountSelectInnerPanel::type(const std::string& text) {
  const bool isTyping = engine::module<engine::Input>().selected() == &qInput->object();
  // With "1" given, a typed 5 arrives as "15"; the given part is cut off and "5" remains.
  const bool isAdded = isTyping && !given.empty() && text.size() > given.size() && text.starts_with(given);
  const std::string own = isAdded ? text.substr(given.size()) : text;
  qInput->text = own;
  change(getValue());
  // Once the typed text has survived the clamping, further digits are appended to it. If it was
  // changed, say 5 to a maximum of 3, the "3" counts as given and the next digit replaces it.
  if (*qInput->text == own) given.clear();
}

void DraggableCountSelectInnerPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(buttonUp)->clicked.add(this, [this] { change(getValue() + 1); });
  ButtonAddSound::addCancelBtnSound(buttonDown)->clicked.add(this, [this] { change(getValue() - 1); });
  qInput->changed.add(this, &DraggableCountSelectInnerPanel::type);
  if (slider) slider->changed.add(this, &DraggableCountSelectInnerPanel::slide);
  showPlace();
  if (!dragDetect) return;
  // A fraction left from the drag before must not count towards this one.
  dragDetect->OnDragStart.add(this, [this] { storeVal = 0; });
  dragDetect->OnActivePluse.add(this, &DraggableCountSelectInnerPanel::drag);
}

void DraggableCountSelectInnerPanel::drag(engine::Vec2 pixels) {
  const float scale = maxqSetted ? static_cast<float>(maxq - minq) / 400 : 0.2f;
  const float steps = (Direction == DragDir::Vertical ? pixels.y : pixels.x) * scale + storeVal;
  // Cuts towards zero, so both directions behave alike, and keeps the rest for the next call. At
  // 0.2 a pixel, 3 pixels give 0.6 and no step; 3 more give 1.2, one step, with 0.2 left over.
  const float whole = std::trunc(steps);
  storeVal = steps - whole;
  change(getValue() + static_cast<int64_t>(whole));
}

void DraggableCountSelectInnerPanel::slide(float place) {
  const int64_t value = minq + std::llround(place * static_cast<double>(maxq - minq));
  // Moves too small to reach another whole number end here and fire no onQupdate.
  if (value != getValue()) change(value);
}

void DraggableCountSelectInnerPanel::showPlace() {
  if (!slider) return;
  // The second condition also keeps the division below from a range of zero.
  const bool isUseful = maxqSetted && maxq > minq;
  slider->object().setActive(isUseful);
  if (!isUseful) return;
  if (leastLabel) leastLabel->text = engine::toText(minq);
  if (mostLabel) mostLabel->text = engine::toText(maxq);
  slider->value = static_cast<float>(getValue() - minq) / static_cast<float>(maxq - minq);
}
