/*
 * Listens for new touches and puts a marker from a template on the topmost touch layer, then
 * passes the pixel position on to the static event.
 */
#include "ui/effects/PointerEffect.h"

#include "engine/core/Engine.h"
#include "engine/input/Input.h"
#include "engine/view/Camera.h"
#include "ui/panels/ScreenManager.h"

COMPONENT(PointerEffect)

void PointerEffect::onCreated() {
  engine::module<engine::Input>().touchBegan.add(this, &PointerEffect::onTouch);
}

void PointerEffect::onTouch(const engine::Touch& touch) {
  // The marker comes first, so a listener that changes the panels cannot alter which layer it
  // lands on.
  createPointer(touch.position);
  OnTouchOrClick(touch.position);
}

void PointerEffect::createPointer(engine::Vec2 position) {
  const Ref<Object> layer = ScreenManager::instance()->TopTouchUICenter;
  // The layer must stand below a camera, as the result is used unchecked. The depth from the
  // conversion is then replaced by the layer's own, so the marker lies in its plane.
  engine::Vec3 place = layer->componentInParents<engine::Camera>()->screenToWorld({position, 0});
  place.z = layer->position().z;
  engine::Engine::get()
      .templates.instantiate("prefabs/UI_pointer/UI_pointer", layer.get())
      ->setPosition(place);
}
