#include "engine/ui/StandInLayout.h"

#include "engine/core/Engine.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/WidgetCollider.h"

#include <algorithm>
#include <cmath>

namespace engine {

COMPONENT(StandInLayout)

namespace {

constexpr float screenWidth = 900, rowWidth = 560, gap = 8;

// The room that a part takes, seen from its parent; that of a list is its window.
std::optional<Rect> roomOf(const Object& part) {
  // A clipping panel is measured by its window, as its content may reach far beyond that.
  const auto* panel = part.existing<Panel>();
  if (!panel || !panel->clips()) return boundsOf(part, *part.parent());
  Rect window = panel->clipRect();
  window.x += part.localPosition().x;
  window.y += part.localPosition().y;
  return window;
}

// A button whose text nobody has set says what it is.
void caption(Object& part) {
  const auto labels = part.componentsInChildren<Label>();
  if (!labels.empty() && !part.existing<Label>() && labels.front()->text->empty())
    labels.front()->text = part.name();
}

}  // namespace

bool StandInLayout::isScreen() const {
  const Object* parent = object().parent();
  const auto panel = parent ? parent->componentInParents<Panel>() : nullptr;
  // Asked from the parent on, so that this layout and the panel that `layUnder` may add here do
  // not count.
  return parent && !parent->componentInParents<StandInLayout>() && !(panel && panel->clips());
}

std::vector<Object*> StandInLayout::parts() const {
  std::vector<Object*> parts;
  for (size_t i = 0; i < object().childCount(); ++i)
    if (Object& child = object().child(i); child.isStandIn() && child.isActive()) parts.push_back(&child);
  return parts;
}

void StandInLayout::onLateStep() {
  const auto now = parts();
  // Going from 3 parts to 4 arranges in this step and the next three.
  if (now.size() != std::exchange(count_, now.size())) unsettled_ = 4;
  if (unsettled_ == 0) return;
  --unsettled_;
  arrange(now);
}

void StandInLayout::arrange(const std::vector<Object*>& parts) {
  struct Spot {
    Object* part;
    Rect room;
    Vec2 at;  // of its upper left corner
    size_t line;
  };
  const float limit = isScreen() ? screenWidth : rowWidth;
  std::vector<Spot> spots;
  std::vector<float> heights{0};
  Vec2 at{0, 0}, size{0, 0};
  for (Object* part : parts) {
    const Rect room = roomOf(*part).value_or(Rect());
    if (room.width == 0) continue;
    // With a limit of 560, widths of 300 and 200 bring `at.x` to 516, so a part of 100 opens a new
    // line. One that is too wide by itself stays at the start of its line, without an empty line
    // before it.
    if (at.x > 0 && at.x + room.width > limit) {
      at = {0, at.y - heights.back() - gap};
      heights.push_back(0);
    }
    spots.push_back({part, room, at, heights.size() - 1});
    heights.back() = std::max(heights.back(), room.height);
    // Lines go down into negative y: after a line of 40, the next starts at -48, and with a height
    // of 30 makes 78 in all.
    size = {std::max(size.x, at.x + room.width), heights.back() - at.y};
    at.x += room.width + gap;
  }
  if (spots.empty()) return;
  for (const auto& [part, room, corner, line] : spots) {
    const auto known = places_.find(part);
    // A part moved by others stays there, but still takes up its room in the line.
    if (known != places_.end() && known->second != part->localPosition()) continue;
    if (known == places_.end()) caption(*part);
    // The middle of the part, seen from the middle of the whole: 300 wide, first in a line of 40,
    // within 500 by 78, it comes to (-100, 19).
    const Vec2 middle = corner + Vec2(room.width, -heights[line]) / 2.0f - Vec2(size.x, -size.y) / 2.0f;
    part->setLocalPosition(part->localPosition() + Vec3(middle - room.center(), 0));
    places_[part] = part->localPosition();
  }
  layUnder(size);
  liftPanels();
}

// Lists lie on the sheet, not below it.
void StandInLayout::liftPanels() {
  for (const auto& panel : object().componentsInChildren<Panel>(true)) {
    const Object* outside = panel->object().parent();
    const auto around = outside ? outside->componentInParents<Panel>() : nullptr;
    if (around && panel->depth <= around->depth) panel->depth = around->depth + 1;
  }
}

// A screen covers what was there before it and catches the touches beside its parts; a row is dragged by its
// sheet.
void StandInLayout::layUnder(Vec2 size) {
  const bool covers = isScreen();
  if (!sheet_) {
    Templates& templates = Engine::get().templates;
    if (!templates.exists("ui/Window")) return;
    // The right side is evaluated first, so the new panel is not yet among those it has to top.
    if (covers && !object().existing<Panel>()) object().add<Panel>()->depth = Panel::all().back()->depth + 1;
    sheet_ = templates.instantiate("ui/Window", &object())->component<Widget>();
    sheet_->depth = -1;
    const bool isDragged = !covers && object().componentInParents<ScrollView>();
    if (covers || isDragged) sheet_->object().add<WidgetCollider>();
    if (isDragged) sheet_->object().add<ScrollDrag>();
  }
  const float rim = covers ? 16 : 6;
  sheet_->resize(static_cast<int>(std::ceil(size.x + 2 * rim)),
                 static_cast<int>(std::ceil(size.y + 2 * rim)));
}

}  // namespace engine
