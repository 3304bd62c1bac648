// What it costs to wait for the player where the processor draws: processor time for a second of the game.
// It must stay below 0.7 s.
#include "app/GameMain.h"
#include "app/TitleMain.h"
#include "battle/flow/BattleMain.h"
#include "devserver/Sockets.h"
#include "engine/core/Engine.h"
#include "engine/draw/Display.h"
#include "engine/system/TemporaryHome.h"
#include "engine/view/Screen.h"
#include "engine/view/Stage.h"
#include "passGreetings.h"
#include "ui/panels/KilnInternalAuto.h"
#include "ui/scenes/GameManager.h"

#include <benchmark/benchmark.h>
#include <chrono>

namespace {

using Scenes = GameManager::Scenes;

// A new player on his way, with a server in the same process.
class Client {
 public:
  // Leads the game to the title screen: the display and the stage are set up first, then the
  // gateway's address is pointed at the server's own port, and only then is the first scene
  // loaded.
  Client() {
    display.smoothEdges = false;  // as in a window that the processor draws
    engine.clock.frameRate = 30;
    engine::module<engine::Screen>().resize(display.width(), display.height());
    engine::module<engine::Stage>().showOn(&display);
    server.greetNoMore();
    // The gateway is static and outlives a client, so one left by an earlier benchmark is dropped
    // here.
    TitleMain::gateway.reset();
    TitleMain::Instance()->gatewayURL =
        "http://127.0.0.1:" + std::to_string(sockets.httpPort()) + "/Cindergate_Gateway.php";
    engine.scenes.load("SplashScene");
    until([this] { return isThere(title + "buttonTouch"); });
    pass(4);
  }

  // The server shares this thread, so its sockets are polled before each step. A rest shorter than
  // a frame still takes a whole step: at a frame rate of 30, pass(1.0f / 60) advances the game by
  // 1/30 s.
  void pass(float seconds) {
    for (const float frame = 1 / static_cast<float>(engine.clock.frameRate); seconds > 0; seconds -= frame) {
      sockets.poll();
      engine.step(frame);
    }
  }
  void press(const std::string& path) {
    // The click is itself the condition: it is tried again before each frame until the button is
    // there to take it.
    until([&] { return KilnInternalAuto::ClickIfExist(path); });
  }
  void comeHome() {
    press(title + "buttonTouch");
    press(title + "Terms Condition Panel/Window/Button Confirm");
    until([] { return GameManager::CurrentScene() == Scenes::Home; });
    // Looks for greetings ten times, half a second of the game apart, since they need not be there
    // at once.
    for (int i = 0; i < 10; ++i, pass(0.5f)) passGreetings();
  }
  void openGarage() {
    comeHome();
    press("UI Root (2D)/Camera/Home Scene/Right/ButtonAssemebly");
  }
  void beginBattle() {
    comeHome();
    GameMain::instance()->StartQuest(1001, 1, 0);
    until([] { return GameManager::CurrentScene() == Scenes::Battle; });
    // The scene is current before the player may act, and the cast gives null while there is no
    // battle.
    until([] {
      const auto battle = refCast<BattleMain>(BattleBase::instance);
      return battle && battle->CanControl() && battle->allowInput && !battle->IsInFight();
    });
  }
  // Reading the picture back waits for the frames drawn so far, so that their cost falls into the
  // measured time.
  void finishDrawing() const { benchmark::DoNotOptimize(display.read()); }

 private:
  bool isThere(const std::string& path) const { return engine.world.find(path) != nullptr; }
  // Stories on the way are passed over.
  void until(const std::function<bool()>& condition) {
    // The limit is two minutes of real time, however much game time the frames cover.
    const auto deadline = std::chrono::steady_clock::now() + std::chrono::minutes(2);
    for (int frame = 0; !condition(); ++frame) {
      if (std::chrono::steady_clock::now() > deadline) throw std::runtime_error("there is no way on");
      if (frame % 30 == 29 && GameManager::CurrentScene() == Scenes::Novel) passGreetings();
      pass(1.0f / 60);
    }
  }

  const std::string title = "UI Root (2D)/Camera/Title Scene/";
  engine::Display display{engine::Display::Kind::offscreen, 1136, 640};
  // sockets is built on server and so stands after it; the engine comes last and is torn down
  // first.
  devserver::Server server{{.world = SOURCE_DIR "/devserver/world", .content = CONTENT_DIR}};
  devserver::Sockets sockets{server};
  engine::Engine engine{CONTENT_DIR};
};

void waitingForThePlayer(benchmark::State& state, const std::function<void(Client&)>& way) {
  const engine::TemporaryHome home;  // each way begins with a new player
  Client client;
  way(client);
  // Three seconds let the scene settle, and the drawing is finished so that no backlog counts in
  // the first pass.
  client.pass(3);
  client.finishDrawing();
  for (auto _ : state) {
    client.pass(1);
    client.finishDrawing();
  }
}

void inProcessorTime(benchmark::internal::Benchmark* benchmark) {
  // The time of the whole process includes work on other threads, such as drawing, as well as the
  // server's. Five iterations are five seconds of the game.
  benchmark->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->Iterations(5);
}
// The title needs no way, since the constructor ends there. The others name a member function,
// which std::function calls on the client it is given.
BENCHMARK_CAPTURE(waitingForThePlayer, title, [](Client&) {})->Apply(inProcessorTime);
BENCHMARK_CAPTURE(waitingForThePlayer, home, &Client::comeHome)->Apply(inProcessorTime);
BENCHMARK_CAPTURE(waitingForThePlayer, garage, &Client::openGarage)->Apply(inProcessorTime);
BENCHMARK_CAPTURE(waitingForThePlayer, battle, &Client::beginBattle)->Apply(inProcessorTime);

}  // namespace
