// What the map of the nation war costs, drawn by the processor: a frame must not take longer than 33 ms.
#include "war/battlefield/map/Battlefield.h"

#include "devserver/World.h"
#include "engine/core/Engine.h"
#include "engine/draw/Display.h"
#include "engine/draw/View.h"
#include "engine/view/Camera.h"
#include "engine/view/Screen.h"
#include "engine/view/Stage.h"
#include "tests/war/battlefield/MapController.h"
#include "war/battlefield/map/BFCameraControl.h"
#include "war/battlefield/map/BFFightingCorps.h"
#include "war/battlefield/map/BFHUDManager.h"
#include "war/battlefield/map/BFStronghold.h"
#include "war/battlefield/map/BFTransportShip.h"
#include "wire/master/DSStuff.h"

#include <benchmark/benchmark.h>

namespace {

// Builds the nation war map once, then times it in batches of ten frames, drawn offscreen. The
// constructor goes from screen and master data to the scene, the camera and panels, the Init calls
// and at last the ships and corps, which need the strongholds of the loaded map. Each batch ends
// by reading the picture back, so drawing that is still under way is part of the time.
constexpr float frame = 1.0f / 30;

class War {
 public:
  static constexpr int ships = 40;

  War() {
    engine::module<engine::Screen>().resize(1136, 640);
    engine::module<engine::Stage>().showOn(&display);
    DataManager::instance()->UpdateStuffData(
        make<DSStuff>(devserver::World(SOURCE_DIR "/devserver/world", "").tables()));
    const auto load = engine.scenes.load("BattlefieldRidge", engine::Scenes::Mode::added);
    while (!load.done()) engine.step(frame);

    auto& templates = engine.templates;
    const auto camera = templates.instantiate("battlefield/Camera");
    const auto ui = templates.instantiate("ui/Root");
    for (const char* panel : {"Badges", "InfoBar", "ControlBar"})
      templates.instantiate(std::string("battlefield/") + panel, ui.get());
    const auto controller = Object::make("Controller")->add<MapController>();
    controller->mainCam = camera->componentInChildren<engine::Camera>();
    controller->uiCam = ui->componentInChildren<engine::Camera>();
    controller->prepare(1);
    Battlefield::instance->Init(false);
    BFCameraControl::instance->Init(Battlefield::instance->object(), false, nullptr);
    BFHUDManager::instance->Init();
    for (int i = 0; i < ships; ++i) setOut(i);
    for (const auto& robots : Battlefield::instance->object().componentsInChildren<BFFightingCorps>())
      robots->Setup(25);  // three of each country in each stronghold
  }

  void step() {
    for (int i = 0; i < 10; ++i) engine.step(frame);
    benchmark::DoNotOptimize(display.read());  // waits for all of them
  }

  // Declared before the engine, so it is made first and destroyed last: the stage is given a
  // pointer to it.
  engine::Display display{engine::Display::Kind::offscreen, 1136, 640};
  engine::Engine engine{CONTENT_DIR};

 private:
  // For so long that none arrives.
  static void setOut(int i) {
    const auto& all = Battlefield::instance->strongholds;
    const auto& from = all[static_cast<size_t>(i) % all.size()];
    // Ships that share a stronghold take its neighbours in turn: with 15 strongholds, ship 16
    // leaves number 1 for neighbour 16 / 15 = 1, or for 0 if there is only one. Each stronghold
    // needs at least one neighbour.
    const auto& ways = from->GetNeightbours();
    // One reading of the clock serves both ends of the voyage. The staggered starts spread the
    // ships along their ways: ship 0 has 100 of 1,100 behind it, ship 39 has 880 of 1,880.
    const int64_t now = DataManager::GetUTCNow();
    Battlefield::instance->SpwanShip()->Setup(
        i % 2 + 1, i < 4, from->object().position(),
        ways[static_cast<size_t>(i) / all.size() % ways.size()]->object().position(), now - 100 - i * 20,
        now + 1000);
  }
};

void warWithFortyShips(benchmark::State& state) {
  War war;
  if (state.range(0)) BFCameraControl::instance->SwitchView();
  // Sixty frames, two seconds of game time, pass untimed, so that the work of the first frames is
  // not measured.
  for (int i = 0; i < 6; ++i) war.step();
  for (auto _ : state) war.step();
  // Ten frames per round as an inverted rate give the time of one frame: a round of 200 ms is 50
  // frames a second, shown as 20 ms.
  state.counters["frame"] =
      benchmark::Counter(10, benchmark::Counter::kIsIterationInvariantRate | benchmark::Counter::kInvert);
  state.counters["draw calls"] = engine::drawCount().calls;
  state.counters["triangles"] = engine::drawCount().triangles;
}
// With real time, the frame counter goes by the clock on the wall, which is what a limit per frame
// is about, and not by the sum over all threads.
BENCHMARK(warWithFortyShips)
    ->Arg(0)
    ->Arg(1)
    ->ArgName("from the side")
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();

}  // namespace
