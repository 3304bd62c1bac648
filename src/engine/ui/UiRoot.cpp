/*
 * Fits the widget tree to the screen: its height always spans 2 units of the root's parent space,
 * and `resized` follows each new scale.
 */
#include "engine/ui/UiRoot.h"

#include "engine/core/Engine.h"
#include "engine/view/Screen.h"

namespace engine {

COMPONENT(UiRoot, room)

namespace {

float unitsPerPixelAt(Vec2 room) {
  // The larger ratio leaves room for both sides: 1136 by 640 units on 2272 by 640 pixels give 0.5
  // and 1, so 1, and the screen measures 2272 by 640 units.
  const Vec2 units = room / module<Screen>().size();
  return std::max(units.x, units.y);
}

}  // namespace

void UiRoot::onCreated() {
  module<Screen>().resized.add(this, &UiRoot::fit);
  fit();
}

void UiRoot::fit() {
  object().setLocalScale(Vec3(2 / size().y));
  resized.raise();
}

float UiRoot::unitsPerPixel() const { return unitsPerPixelAt(room); }
Vec2 UiRoot::size() const { return module<Screen>().size() * unitsPerPixel(); }

float UiRoot::unitsPerPixelAbove(const Object& object) {
  const auto root = object.componentInParents<UiRoot>();
  return unitsPerPixelAt(root ? root->room : UiRoot::standardRoom);
}

Vec2 UiRoot::sizeAbove(const Object& object) { return module<Screen>().size() * unitsPerPixelAbove(object); }

}  // namespace engine
