// What a test sees of the game while it is played.
#pragma once

#include "engine/core/Engine.h"
#include "engine/draw/Display.h"
#include "engine/view/Screen.h"
#include "engine/view/Stage.h"

// Only what has changed is drawn anew. These tell where a picture is not as if all of it had been.
class Pictures {
 public:
  Pictures() { display_.smoothEdges = false; }  // else whatever changes is drawn as a whole

  bool canDraw() const { return display_.canDraw(); }
  void resize(int width, int height) {
    display_.resize(width, height);
    engine::module<engine::Screen>().resize(width, height);
  }
  void watch() { engine::module<engine::Stage>().showOn(&display_); }
  int stalePixels() {
    const engine::Image shown = drawn();  // what was made in this frame has found its place now
    display_.forget();
    return differences(shown, drawn());
  }

 private:
  engine::Image drawn() {
    engine::Engine::get().during(engine::Phase::draw).raise();
    return display_.read();
  }
  // Near the edge of what is drawn anew, the driver may round otherwise.
  static int differences(const engine::Image& one, const engine::Image& other) {
    int count = 0;
    for (size_t i = 0; i < one.pixels.size(); ++i) count += std::abs(one.pixels[i] - other.pixels[i]) > 4;
    return count;
  }

  engine::Display display_{engine::Display::Kind::offscreen, 1136, 640};
};
