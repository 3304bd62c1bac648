// Opens the window and runs frames in its rhythm; with `--shots DIR` takes pictures off-screen instead.
#include "LocalServer.h"
#include "Tour.h"
#include "core/app/Common.h"
#include "engine/core/Engine.h"
#include "engine/draw/Display.h"
#include "engine/input/deviceEvents.h"
#include "engine/sound/Mixer.h"
#include "engine/view/Screen.h"
#include "engine/view/Stage.h"

#include <chrono>
#include <cstdio>
#include <optional>
#include <string_view>
#include <thread>

namespace {

constexpr int width = 1136, height = 640;

void runFrames(engine::Display& display) {
  using Clock = std::chrono::steady_clock;
  auto before = Clock::now();
  const engine::Clock& clock = engine::Engine::get().clock;
  while (!engine::Engine::get().quitRequested()) {
    // The screen sets the rhythm where it can. Too short a sleep costs nothing, too long a one a whole frame.
    constexpr auto haste = std::chrono::milliseconds(2);
    std::this_thread::sleep_until(
        before + std::chrono::microseconds(1'000'000 / std::max(1, clock.frameRate)) - haste);
    engine::takeDeviceEvents(display);
    const auto now = Clock::now();
    // After a long standstill the game goes on where it was, instead of running after the lost time.
    const float passed = std::min(std::chrono::duration<float>(now - before).count(), 0.25f);
    before = now;
    engine::Engine::get().step(passed);
  }
}

struct Options {
  std::string shots, server, content = "content";
};

std::optional<Options> parse(int count, char** words) {
  Options options;
  for (int i = 1; i < count; i += 2) {
    const std::string_view word = words[i];
    std::string* option = word == "--shots"     ? &options.shots
                          : word == "--server"  ? &options.server
                          : word == "--content" ? &options.content
                                                : nullptr;
    if (!option || i + 1 == count) return {};
    *option = words[i + 1];
  }
  return options;
}

// "127.0.0.1:9000" or "ws://127.0.0.1:9001"; false when there is no port in it.
bool chooseServer(const std::string& address) {
  const size_t colon = address.rfind(':');
  if (colon == std::string::npos) return false;
  Common::serverIP = address.substr(0, colon);
  Common::serverPort = std::atoi(address.c_str() + colon + 1);
  return Common::serverPort > 0 && Common::serverPort < 65536;
}

int run(const Options& options, const std::string& programs) {
  std::optional<LocalServer> localServer;
  if (options.server.empty()) {
    const std::string program = programs + "devserver";
    localServer.emplace(program);
    if (!chooseServer("127.0.0.1:" + std::to_string(localServer->port()))) {
      std::fprintf(stderr, "The game server %s does not start; `--server HOST:PORT` names another.\n",
                   program.c_str());
      return 1;
    }
  }

  const bool offscreen = !options.shots.empty();
  engine::Display display(offscreen ? engine::Display::Kind::offscreen : engine::Display::Kind::window, width,
                          height, "Cindergate");
  if (!display.canDraw()) {
    std::fputs("There is no display to draw on; `./play --shots DIR` writes pictures instead.\n", stderr);
    return 1;
  }
  engine::Engine engine(options.content);
  if (!engine.resources.text("scenes", "SplashScene.json")) {
    std::fprintf(stderr, "There is no game in the folder %s; `--content DIR` names another.\n",
                 options.content.c_str());
    return 1;
  }
  engine::module<engine::Screen>().resize(display.width(), display.height());
  engine::module<engine::Stage>().showOn(&display);
  engine.scenes.load("SplashScene");
  if (offscreen) return Tour(display, options.shots).run() ? 0 : 1;
  engine::module<engine::Mixer>().openDevice();
  runFrames(display);
  return 0;
}

}  // namespace

int main(int argc, char** argv) {
  const auto options = parse(argc, argv);
  if (!options || (!options->server.empty() && !chooseServer(options->server))) {
    std::fputs("cindergate [--server HOST:PORT] [--shots DIR] [--content DIR]\n", stderr);
    return 2;
  }
  try {
    const std::string self = argv[0];
    return run(*options, self.substr(0, self.rfind('/') + 1));
  } catch (const std::exception& error) {
    std::fprintf(stderr, "cindergate: %s\n", error.what());
    return 1;
  }
}
