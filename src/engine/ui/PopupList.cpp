/*
 * Opens a panel of rows above the other active panels, takes the text of a clicked row as the
 * value, and closes again. Each opening builds the rows anew under the topmost object and closing
 * destroys them, so list_ alone tells whether the list is open. A new value passes through take,
 * which writes the label and raises the event.
 */
#include "engine/ui/PopupList.h"

#include "engine/core/Engine.h"
#include "engine/input/Input.h"
#include "engine/ui/Panel.h"
#include "engine/ui/TouchEvents.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/WidgetCollider.h"

#include <algorithm>

namespace engine {

COMPONENT(PopupList, items, label, row, rowHeight, value)

void PopupList::onCreated() {
  module<Input>().touchBegan.add(this, &PopupList::closeUnlessIn);
  if (label) label->text = value;
}

// Before creation the value is only stored, without an event; onCreated then writes it into the
// label. An equal value raises nothing.
void PopupList::take(std::string& held, std::string wanted) {
  const bool isNew = held != wanted;
  held = std::move(wanted);
  if (!isCreated() || !isNew) return;
  if (label) label->text = held;
  changed.raise(held);
}

int PopupList::index() const {
  // Among equal items the first one counts.
  const auto found = std::ranges::find(items, *value);
  return found == items.end() ? -1 : static_cast<int>(found - items.begin());
}

void PopupList::close() {
  if (list_) list_->destroy();
  list_ = nullptr;
}

// The button itself is excepted because its click closes the list through onClick; if the touch
// had closed it already, that click would open it again. Touches within the list must leave the
// rows alive to be clicked.
void PopupList::closeUnlessIn(const Touch& touch) {
  const auto isIn = [&](const Object& place) { return touch.pressed && touch.pressed->isWithin(place); };
  if (isOpen() && !isIn(object()) && !isIn(*list_)) close();
}

void PopupList::open() {
  const Widget* face = object().existing<Widget>();
  if (isOpen() || items.empty() || !face) return;
  Object* top = &object();
  while (top->parent()) top = top->parent();
  list_ = Object::make("Choices", top);
  list_->setLayer(object().layer);
  // The right side is evaluated first, so the new panel is not among those compared: above a
  // highest depth of 7 it gets 8.
  list_->add<Panel>()->depth = Panel::all().back()->depth + 1;

  const Rect box = placeOf(*face, *top);
  const float length = rowHeight * static_cast<float>(items.size());
  // With a screen height of 800 the lower edge is at −400. From a button whose lower edge is at
  // −300, two rows of 40 reach −380 and fit; three reach −420, so the list goes above.
  const bool below = box.y - length >= -UiRoot::sizeAbove(object()).y / 2;
  const float upper = below ? box.y : box.top() + length;
  if (const std::string sheet = "ui/Group"; Engine::get().templates.exists(sheet)) {
    const Ref<Object> made = Engine::get().templates.instantiate(sheet, list_.get());
    made->setLocalPosition({box.center().x, upper - length / 2, 0});
    if (Widget* back = made->existing<Widget>())
      back->resize(*face->width + 12, static_cast<int>(length) + 12);
  }
  float y = upper - rowHeight / 2;
  for (const std::string& item : items) {
    addRow(item, {box.center().x, y}, *face->width);
    y -= rowHeight;
  }
}

void PopupList::addRow(const std::string& item, Vec2 place, int width) {
  const Ref<Object> made = Engine::get().templates.instantiate(row, list_.get());
  made->setLocalPosition({place, 0});
  made->componentInChildren<Label>()->text = item;
  if (Widget* back = made->existing<Widget>()) back->resize(width, static_cast<int>(rowHeight));
  if (!made->existing<Collider>()) made->add<WidgetCollider>();
  // The item is captured by value, since the handler outlives this call. The list closes before
  // the value is set, so listeners of the change find it closed.
  TouchEvents::of(*made).clicked.add(this, [this, item] {
    close();
    value = item;
  });
}

}  // namespace engine
