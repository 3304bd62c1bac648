/*
 * Measures the colliders below `detectArea` on each step and fits the background to them. The
 * bounds are kept from one step to the next, so the widget is resized and moved only when they
 * have changed.
 */
#include "ui/widgets/SimpleAutoResizeBackGround.h"

#include "engine/ui/WidgetCollider.h"

COMPONENT(SimpleAutoResizeBackGround, mainBG, detectArea, paddingTopLeft, paddingBottomRight)

namespace {

// In the space of the box's own parent, where it stands among the others.
engine::Rect boxOf(const engine::Collider& area) {
  const engine::Vec3 at = area.object().localPosition();
  // A box collider has its own centre and size; `center` is its middle, so half the size leads to
  // the corner. Another collider borrows the rect of its widget.
  if (const auto* box = dynamic_cast<const engine::BoxCollider*>(&area)) {
    const engine::Vec3 corner = at + box->center - box->size / 2.0f;
    return {corner.x, corner.y, box->size.x, box->size.y};
  }
  const auto widget = area.object().component<engine::Widget>();
  engine::Rect place = widget ? widget->rect() : engine::Rect();
  place.x += at.x;
  place.y += at.y;
  return place;
}

}  // namespace

void SimpleAutoResizeBackGround::onStep() {
  // Starting from zero keeps the origin inside the bounds: one box from x 20 to 50 gives left 0
  // and right 50.
  float left = 0, right = 0, low = 0, top = 0;
  for (const auto& area : detectArea->componentsInChildren<engine::Collider>()) {
    const engine::Rect box = boxOf(*area);
    left = std::min(left, box.x);
    right = std::max(right, box.right());
    low = std::min(low, box.y);
    top = std::max(top, box.top());
  }
  const engine::Rect bounds{left, low, right - left, top - low};
  if (bounds == preBnd) return;
  preBnd = bounds;
  const engine::Vec2 size = engine::Vec2(bounds.width, bounds.height) + paddingTopLeft + paddingBottomRight;
  // The cast drops fractions, so a width of 100.7 becomes 100.
  mainBG->resize(static_cast<int>(size.x), static_cast<int>(size.y));
  mainBG->object().setLocalPosition({bounds.center() + (paddingTopLeft - paddingBottomRight) * 0.5f, 0});
}
