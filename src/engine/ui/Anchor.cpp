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
  if (std::exchange(updating_, true)) return;  // moving a parent may move the target
  const Object& space = target ? target->object() : root->object();
  const Vec2 screen = UiRoot::sizeAbove(object());
  const Rect box = target ? target->rect() : Rect{-screen.x / 2, -screen.y / 2, screen.x, screen.y};
  if (auto* widget = object().existing<Widget>(); widget && stretch) {
    const Rect covered{box.x + margins.x, box.y + margins.y, box.width - margins.x - margins.z,
                       box.height - margins.y - margins.w};
    widget->resize(static_cast<int>(std::lround(covered.width)),
                   static_cast<int>(std::lround(covered.height)));
    const Vec2 pivot = pivotPoint(widget->pivot);
    put(object(), space, {covered.x + pivot.x * covered.width, covered.y + pivot.y * covered.height});
  } else {
    put(object(), space, {box.x + point.x * box.width + offset.x, box.y + point.y * box.height + offset.y});
  }
  updating_ = false;
}

}  // namespace engine
