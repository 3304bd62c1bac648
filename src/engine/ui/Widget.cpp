/*
 * Links widgets to their panel and measures them. A written field arrives in changed(), a new
 * place in onMoved(); both put the widget into the panel's queue through enqueue(), at most once
 * while it is still marked as queued. The functions at the end convert boxes and points between
 * the spaces of objects.
 */
#include "engine/ui/Widget.h"

#include "engine/ui/Panel.h"

#include <algorithm>

namespace engine {

COMPONENT(Widget, width, height, pivot, depth, color)

Vec2 pivotPoint(Pivot pivot) {
  const int index = static_cast<int>(pivot);
  // Columns come from the remainder, rows from the quotient: `right` is 5, so 2 / 2 and 1 - 1 / 2
  // give (1, 0.5).
  return {static_cast<float>(index % 3) / 2, 1 - static_cast<float>(index / 3) / 2};
}

Rect Widget::rect() const {
  const Vec2 at = pivotPoint(pivot);
  const auto w = static_cast<float>(*width), h = static_cast<float>(*height);
  return {-at.x * w, -at.y * h, w, h};
}

void Widget::resize(int newWidth, int newHeight) {
  width = newWidth;
  height = newHeight;
}

void Widget::setAlpha(float alpha) {
  // The whole colour is written back, since only an assignment to the field itself reaches
  // changed().
  Color changed = color;
  changed.a = alpha;
  color = changed;
}

float Widget::visibleAlpha() const {
  float alpha = 1;
  for (const Object* at = &object(); at; at = at->parent()) {
    // Starts with the widget itself: 0.5 under a parent of 0.5 gives 0.25.
    if (const auto* widget = at->existing<Widget>()) alpha *= widget->alpha();
    if (const auto* panel = at->existing<Panel>()) alpha *= panel->opacity;
  }
  return alpha;
}

void Widget::onEnabled() { Panel::of(object()).add(*this); }

void Widget::onDisabled() {
  if (panel_) panel_->remove(*this);
}

void Widget::onReparented() {
  if (!isActive()) return;
  Panel& above = Panel::of(object());
  // A move within the same panel keeps the registration as it is.
  if (panel_ == &above) return;
  if (panel_) panel_->remove(*this);
  above.add(*this);
}

void Widget::onMoved() {
  // `redraw_` stays as it was: the quads are in the widget's own space, so a move does not make
  // them stale.
  enqueue();
  reshaped.raise();
}

void Widget::changed(Change change) {
  redraw_ = true;
  if (change == Change::order && panel_) panel_->sortAnew();
  enqueue();
  if (change == Change::shape) reshaped.raise();
  // Widgets below are queued without `redraw_`, as their own colour is unchanged; those of another
  // panel are left out.
  if (change == Change::alpha)
    for (const auto& below : object().componentsInChildren<Widget>())
      if (below->panel_ == panel_) below->enqueue();
}

void Widget::enqueue() {
  // The mark is set only when there is a panel; otherwise a widget without one would count as
  // queued and never get in later.
  if (panel_ && !std::exchange(queued_, true)) panel_->queue(*this);
}

namespace {

Rect around(const Rect& box, const Mat4& matrix) {
  // Starts inside out, so the first corner sets both ends. All four corners are needed, because a
  // rotation can make any of them the outermost.
  Vec2 low(1e30f), high(-1e30f);
  for (const Vec2& corner :
       {Vec2(box.x, box.y), Vec2(box.right(), box.y), Vec2(box.x, box.top()), Vec2(box.right(), box.top())}) {
    const Vec2 at(matrix * Vec4(corner, 0, 1));
    low = glm::min(low, at);
    high = glm::max(high, at);
  }
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

}  // namespace

Rect placeOf(const Widget& widget, const Object& space) {
  return around(widget.rect(), widget.object().matrixTo(space));
}

std::optional<Rect> boundsOf(const Object& subtree, const Object& space) {
  std::optional<Rect> bounds;
  const Mat4 toSpace = subtree.matrixTo(space);
  for (const auto& widget : subtree.componentsInChildren<Widget>()) {
    const Rect box = around(widget->rect(), toSpace * widget->object().matrixTo(subtree));
    // The first box is the start; an empty one at the origin would stretch the result to there.
    if (!bounds) bounds = box;
    const float left = std::min(bounds->x, box.x), low = std::min(bounds->y, box.y);
    bounds = Rect{left, low, std::max(bounds->right(), box.right()) - left,
                  std::max(bounds->top(), box.top()) - low};
  }
  return bounds;
}

void put(Object& moving, const Object& space, Vec2 point) {
  const Object* parent = moving.parent();
  Vec3 place = parent ? Vec3(space.matrixTo(*parent) * Vec4(point, 0, 1)) : space.toWorld(Vec3(point, 0));
  // The conversion also yields a depth, which is dropped for the old one.
  place.z = moving.localPosition().z;
  moving.setLocalPosition(place);
}

}  // namespace engine
