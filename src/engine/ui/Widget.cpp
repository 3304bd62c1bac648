#include "engine/ui/Widget.h"

#include "engine/ui/Panel.h"

#include <algorithm>

namespace engine {

COMPONENT(Widget, width, height, pivot, depth, color)

Vec2 pivotPoint(Pivot pivot) {
  const int index = static_cast<int>(pivot);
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
  Color changed = color;
  changed.a = alpha;
  color = changed;
}

float Widget::visibleAlpha() const {
  float alpha = 1;
  for (const Object* at = &object(); at; at = at->parent())
    for (const auto& component : at->components<Component>())
      if (const auto* fading = dynamic_cast<const Fading*>(component.get())) alpha *= fading->alpha();
  return alpha;
}

void Widget::onEnabled() { Panel::of(object()).add(*this); }

void Widget::onDisabled() {
  if (panel_) panel_->remove(*this);
}

void Widget::onReparented() {
  if (!isActive()) return;
  Panel& above = Panel::of(object());
  if (panel_ == &above) return;
  if (panel_) panel_->remove(*this);
  above.add(*this);
}

void Widget::onMoved() {
  enqueue();
  reshaped.raise();
}

void Widget::changed(Change change) {
  redraw_ = true;
  if (change == Change::order && panel_) panel_->sortAnew();
  enqueue();
  if (change == Change::shape) reshaped.raise();
  if (change == Change::alpha)
    for (const auto& below : object().componentsInChildren<Widget>())
      if (below->panel_ == panel_) below->enqueue();
}

void Widget::enqueue() {
  if (panel_ && !std::exchange(queued_, true)) panel_->queue(*this);
}

std::optional<Rect> boundsOf(const Object& subtree, const Object& space) {
  std::optional<Rect> bounds;
  const Mat4 toSpace = inverse(space.worldMatrix());
  for (const auto& widget : subtree.componentsInChildren<Widget>()) {
    const Mat4 matrix = toSpace * widget->object().worldMatrix();
    const Rect own = widget->rect();
    for (Vec2 corner : {Vec2(own.x, own.y), Vec2(own.right(), own.y), Vec2(own.x, own.top()),
                        Vec2(own.right(), own.top())}) {
      const Vec4 at = matrix * Vec4(corner, 0, 1);
      if (!bounds) bounds = Rect{at.x, at.y, 0, 0};
      const float left = std::min(bounds->x, at.x), low = std::min(bounds->y, at.y);
      bounds = Rect{left, low, std::max(bounds->right(), at.x) - left, std::max(bounds->top(), at.y) - low};
    }
  }
  return bounds;
}

}  // namespace engine
