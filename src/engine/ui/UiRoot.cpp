#include "engine/ui/UiRoot.h"

#include "engine/core/Engine.h"
#include "engine/view/Screen.h"

namespace engine {

COMPONENT(UiRoot, height)

namespace {

float unitsPerPixelAt(float height) { return height / static_cast<float>(module<Screen>().height()); }

}  // namespace

void UiRoot::onCreated() {
  module<Screen>().resized.add(this, &UiRoot::fit);
  fit();
}

void UiRoot::fit() {
  object().setLocalScale(Vec3(2 / height));
  resized.raise();
}

float UiRoot::unitsPerPixel() const { return unitsPerPixelAt(height); }
Vec2 UiRoot::size() const { return module<Screen>().size() * unitsPerPixel(); }

float UiRoot::unitsPerPixelAbove(const Object& object) {
  const auto root = object.componentInParents<UiRoot>();
  return unitsPerPixelAt(root ? root->height : standardHeight);
}

Vec2 UiRoot::sizeAbove(const Object& object) { return module<Screen>().size() * unitsPerPixelAbove(object); }

}  // namespace engine
