// Opens the window and runs frames in its rhythm; with `--shots DIR` takes pictures off-screen instead.
#include "Tour.h"
#include "engine/core/Engine.h"
#include "engine/draw/Display.h"
#include "engine/input/deviceEvents.h"
#include "engine/sound/Mixer.h"
#include "engine/view/Screen.h"
#include "engine/view/Stage.h"

#include <chrono>
#include <cstdio>
#include <string_view>

namespace {

constexpr int width = 1136, height = 640;

void runFrames(engine::Display& display) {
  using Clock = std::chrono::steady_clock;
  auto before = Clock::now();
  while (!engine::Engine::get().quitRequested()) {
    engine::takeDeviceEvents(display);
    const auto now = Clock::now();
    // After a long standstill the game goes on where it was, instead of running after the lost time.
    const float passed = std::min(std::chrono::duration<float>(now - before).count(), 0.25f);
    before = now;
    engine::Engine::get().step(passed);
  }
}

int usage() {
  std::fputs("cindergate [--shots DIR] [--content DIR]\n", stderr);
  return 2;
}

}  // namespace

int main(int argc, char** argv) {
  std::string shots, content = "content";
  for (int i = 1; i < argc; i += 2) {
    if (i + 1 == argc) return usage();
    if (std::string_view(argv[i]) == "--shots")
      shots = argv[i + 1];
    else if (std::string_view(argv[i]) == "--content")
      content = argv[i + 1];
    else
      return usage();
  }

  const bool offscreen = !shots.empty();
  engine::Display display(offscreen ? engine::Display::Kind::offscreen : engine::Display::Kind::window, width,
                          height, "Cindergate");
  if (!display.canDraw()) {
    std::fputs("There is no display to draw on; `./play --shots DIR` writes pictures instead.\n", stderr);
    return 1;
  }
  engine::Engine engine(content);
  engine::module<engine::Screen>().resize(display.width(), display.height());
  engine::module<engine::Stage>().showOn(&display);
  engine.scenes.load("SplashScene");
  if (offscreen) return Tour(display, shots).run() ? 0 : 1;
  engine::module<engine::Mixer>().openDevice();
  runFrames(display);
  return 0;
}
