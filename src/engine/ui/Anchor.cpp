/*
 * Works out where its object belongs from a box, which is the target widget's rect or else a rect
 * of the UI size centred on the UiRoot. onCreated subscribes update to whichever of the two can
 * change, the target's shape or the screen's size. update picks the point in the box, lets a
 * stretched widget take its size from it, and then puts the object there.
 */
#include "engine/ui/Anchor.h"

#include "engine/core/Engine.h"
#include "engine/ui/UiRoot.h"
#include "engine/view/Screen.h"

#include <cmath>

namespace engine {

COMPONENT(Anchor, target, point, offset, stretch, margins, update)

void Anchor::onCreated() {
  if (target)
    target->reshaped.add(this, &Anchor::update);
  else
    module<Screen>().resized.add(this, &Anchor::update);
}

void Anchor::update() {
  const auto root = object().componentInParents<UiRoot>();
  if (!isActive() || (!target && !root)) return;
  // A nested call ends here, so the flag must be cleared again on the way out; the checks that
  // return early therefore stand before it.
  if (std::exchange(updating_, true)) return;  // moving a parent may move the target
  const Object& space = target ? target->object() : root->object();
  const Vec2 screen = UiRoot::sizeAbove(object());
  const Rect box = target ? target->rect() : Rect{-screen.x / 2, -screen.y / 2, screen.x, screen.y};
  Vec2 place = Vec2(box.x, box.y) + point * Vec2(box.width, box.height) + offset;
  if (auto* widget = object().existing<Widget>(); widget && stretch != Stretch::none) {
    const Vec2 pivot = pivotPoint(widget->pivot);
    const auto follow = [&](int axis, float from, float length,
                            Watched<int, Widget, Widget::Change::shape>& side) {
      // With a box from -400, 800 long, and margins of 10 and 30, the side becomes 760 and a pivot
      // of 0.5 lands at -390 + 380 = -10.
      from += margins[axis];
      length -= margins[axis] + margins[axis + 2];
      side = static_cast<int>(std::lround(length));
      place[axis] = from + pivot[axis] * length;
    };
    if (stretch == Stretch::cover) {
      const auto w = static_cast<float>(*widget->width), h = static_cast<float>(*widget->height);
      // The larger ratio wins, so no gap is left: a 100 x 50 widget in a 300 x 300 box grows by 6
      // to 600 x 300. The floor of 1 avoids dividing by zero.
      const float factor = std::max(box.width / std::max(1.0f, w), box.height / std::max(1.0f, h));
      widget->resize(static_cast<int>(std::lround(w * factor)), static_cast<int>(std::lround(h * factor)));
    }
    if (stretch == Stretch::both || stretch == Stretch::width) follow(0, box.x, box.width, widget->width);
    if (stretch == Stretch::both || stretch == Stretch::height) follow(1, box.y, box.height, widget->height);
  }
  put(object(), space, place);
  updating_ = false;
  // Windows grow from nothing, and in there nothing has a place yet.
  const Object* parent = object().parent();
  // The retry calls update again, so it repeats frame by frame until the matrix is finite or the
  // anchor is inactive.
  if (parent && !std::isfinite(space.matrixTo(*parent)[0][0])) run(updateLater());
}

Task Anchor::updateLater() {
  co_await nextFrame();
  update();
}

}  // namespace engine
