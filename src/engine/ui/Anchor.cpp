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
  if (!isActive() || std::exchange(updating_, true)) return;  // moving a parent may move the target
  const auto root = object().componentInParents<UiRoot>();
  const Object* space = target ? &target->object() : root ? &root->object() : nullptr;
  const Vec2 screen = UiRoot::sizeAbove(object());
  const Rect box = target ? target->rect() : Rect{-screen.x / 2, -screen.y / 2, screen.x, screen.y};
  auto place = [&](Vec2 at) {
    const Vec3 local(at, 0);
    Vec3 world = space ? space->toWorld(local) : local;
    Vec3 inParent = object().parent() ? object().parent()->toLocal(world) : world;
    inParent.z = object().localPosition().z;
    object().setLocalPosition(inParent);
  };
  if (const auto widgets = object().components<Widget>(); stretch && !widgets.empty()) {
    const Rect covered{box.x + margins.x, box.y + margins.y, box.width - margins.x - margins.z,
                       box.height - margins.y - margins.w};
    widgets.front()->resize(static_cast<int>(std::lround(covered.width)),
                            static_cast<int>(std::lround(covered.height)));
    const Vec2 pivot = pivotPoint(widgets.front()->pivot);
    place({covered.x + pivot.x * covered.width, covered.y + pivot.y * covered.height});
  } else {
    place({box.x + point.x * box.width + offset.x, box.y + point.y * box.height + offset.y});
  }
  updating_ = false;
}

}  // namespace engine
