// Screens and boxes under a player's finger, stepped by hand.
#pragma once

#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/view/Camera.h"
#include "engine/view/Screen.h"
#include "engine/view/Stage.h"
#include "tests/engine/core/fixture.h"
#include "ui/panels/ScreenManager.h"

class UiTest : public engine::EngineTest {
 protected:
  engine::Input& input = engine::module<engine::Input>();
  struct : engine::Tracked {
  } ears;             // owns the handlers of this test
  std::string heard;  // by them, in order
  Ref<engine::Object> root;

  UiTest() {
    engine::module<engine::Stage>();
    engine::module<engine::Screen>().resize(1136, 640);  // one pixel is one UI unit
    root = engine.templates.instantiate("ui/Root");
  }

  std::function<void()> hear(std::string what) {
    return [this, what = std::move(what)] { heard += what + " "; };
  }
  std::string taken() { return std::exchange(heard, ""); }

  // Whatever lies on top there gets the touch.
  engine::Vec2 pixelOf(const engine::Object& object) const {
    for (const auto& camera : engine::Camera::all())
      if (camera->takesTouches && camera->draws(object.layer))
        return engine::Vec2(camera->worldToScreen(object.position()));
    ADD_FAILURE() << object.name() << " cannot be seen";
    return {};
  }
  void tap(const engine::Object& object) {
    const engine::Vec2 place = pixelOf(object);
    input.press(0, place);
    frames(1);
    input.release(0);
    frames(1);
  }
  void tap(const Ref<engine::Button>& button) { tap(button->object()); }
  void doubleTap(const Ref<engine::Button>& button) {  // within one frame
    for (int i = 0; i < 2; ++i) {
      input.press(0, pixelOf(button->object()));
      input.release(0);
    }
    frames(3);
  }
};
