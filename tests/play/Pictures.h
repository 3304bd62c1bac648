// What a test sees of the game while it is played.
#pragma once

#include "engine/core/Engine.h"
#include "engine/draw/Display.h"
#include "engine/text/format.h"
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
  // Says where; empty when nothing is.
  std::string stale() {
    draw();  // what stands still is joined with its like when it is seen again, which moves edges by a hair
    const engine::Image shown = drawn();
    display_.forget();
    return difference(shown, drawn());
  }

 private:
  static void draw() { engine::Engine::get().during(engine::Phase::draw).raise(); }
  engine::Image drawn() {
    draw();
    return display_.read();
  }
  // Near the edge of what is drawn anew, the driver may round otherwise.
  static std::string difference(const engine::Image& one, const engine::Image& other) {
    constexpr int rounding = 4, mostRounded = 4;
    int count = 0, left = one.width, right = 0, bottom = one.height, top = 0, most = 0;
    for (int i = 0; i < static_cast<int>(one.pixels.size()); ++i) {
      const int by = std::abs(one.pixels[i] - other.pixels[i]), x = i / 4 % one.width, y = i / 4 / one.width;
      if (by <= rounding) continue;
      ++count;
      most = std::max(most, by);
      left = std::min(left, x), right = std::max(right, x), bottom = std::min(bottom, y),
      top = std::max(top, y);
    }
    if (count <= mostRounded) return {};
    return engine::formatText("{0} bytes are stale by up to {1}, from {2}, {3} to {4}, {5}", count, most,
                              left, bottom, right, top);
  }

  engine::Display display_{engine::Display::Kind::offscreen, 1136, 640};
};
