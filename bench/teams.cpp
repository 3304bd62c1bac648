// The team screen with four robots, drawn by the processor as on machines without a graphics card. Thirty
// frames are to fit into a second.
#include "wire/player/teams.h"

#include "data/store/DataManager.h"
#include "devserver/Accounts.h"
#include "devserver/World.h"
#include "engine/core/Engine.h"
#include "engine/draw/Display.h"
#include "engine/view/Camera.h"
#include "engine/view/Screen.h"
#include "engine/view/Stage.h"
#include "teams/GroupPanel.h"
#include "wire/player/inventory.h"

#include <benchmark/benchmark.h>

namespace {

// A newcomer who has put his four robots into one team.
void prepareStore() {
  const std::string folder = SOURCE_DIR "/devserver/world";
  const devserver::World world(folder, "");
  std::string password;
  const auto player = devserver::Accounts(folder + "/newcomer.json", "").login("a device", password, {});
  const auto store = DataManager::instance();
  store->UpdateStuffData(make<DSStuff>(world.tables()));
  store->UpdateAccountData(player->account);
  store->UpdatePilotInsList(player->id(), player->pilots);
  store->UpdateRobotPartInsList(player->id(), player->parts);
  store->UpdateWeaponInsList(player->id(), player->weapons);
  store->UpdateRobotInsList(player->id(), player->robots);
  List<TeamSlot> team;
  for (size_t i = 0; i < 4; ++i)
    team.push_back(make<TeamSlot>({.UID = static_cast<int64_t>(i) + 1,
                                   .teamNumber = 1,
                                   .teamIndex = static_cast<int32_t>(i),
                                   .pilotUID = player->pilots.at(i)->UID,
                                   .robotID = player->robots.at(i)->UID,
                                   .AIType = 1}));
  store->UpdateTeamSlotList(player->id(), team);
}

void teamScreenWithoutGraphicsCard(benchmark::State& state) {
  constexpr int frames = 10;
  constexpr float frame = 1.0f / 60;
  engine::Display display(engine::Display::Kind::offscreen, 1136, 640);
  display.smoothEdges = false;  // as in a window that the processor draws
  engine::Engine engine{CONTENT_DIR};
  engine::module<engine::Screen>().resize(1136, 640);
  engine::module<engine::Stage>().showOn(&display);
  prepareStore();
  const auto root = engine.templates.instantiate("ui/Root");
  root->find("Camera")->component<engine::Camera>()->near = -1000;
  GroupPanel::Create(*root->find("Camera"), 1);
  for (int i = 0; i < 30; ++i) engine.step(frame);  // until the robots stand
  for (auto _ : state) {
    for (int i = 0; i < frames; ++i) engine.step(frame);
    benchmark::DoNotOptimize(display.read());  // waits for all of them
  }
  state.counters["frame"] =
      benchmark::Counter(frames, benchmark::Counter::kIsIterationInvariantRate | benchmark::Counter::kInvert);
  state.counters["draw calls"] = engine::drawCount().calls;
}
BENCHMARK(teamScreenWithoutGraphicsCard)
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();

}  // namespace
