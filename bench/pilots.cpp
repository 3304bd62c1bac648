// What it costs to open the list of the pilots' workshop, beside what sorting the pilots takes.
#include "wire/master/pilots.h"

#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/math/Random.h"
#include "engine/view/Stage.h"
#include "pilots/UpgradePilotPanel.h"
#include "pilots/UpgradeSelectPilot.h"
#include "wire/master/DSStuff.h"
#include "wire/player/account.h"
#include "wire/player/inventory.h"
#include "wire/player/teams.h"

#include <benchmark/benchmark.h>

namespace {

// Crowd fills the store with master data, an account, 2000 pilots and five teams, and each
// benchmark builds one before its timed loop. sortingPilots then times the filter and order of the
// stored list alone. openingThePilotsList puts the workshop under a UI root and times the init of
// its selection part, so the two results can be set side by side for the same pilots.
constexpr int pilotCount = 2000, kinds = 200, owner = 1;

struct Crowd {
  // As a member it is built before the constructor's body begins to fill the store.
  engine::Engine engine{CONTENT_DIR};

  Crowd() {
    auto& random = engine::Random::presentation();
    const auto store = DataManager::instance();
    auto stuff = make<DSStuff>();
    for (int32_t id = 1; id <= kinds; ++id)
      stuff->PilotDSDataList.push_back(
          make<PilotDSData>({.ID = id, .KeyID = id, .Rare = random.range(0, 6), .Type = 1}));
    store->UpdateStuffData(stuff);
    store->UpdateAccountData(make<AccountData>({.UID = owner, .pilotBagSize = pilotCount}));
    List<PilotInstance> pilots;
    for (int uid = 1; uid <= pilotCount; ++uid)
      pilots.push_back(make<PilotInstance>(
          {.UID = uid, .pilotID = random.range(1, kinds + 1), .LV = random.range(1, 60)}));
    store->UpdatePilotInsList(owner, pilots);
    List<TeamSlot> teams;
    // Twenty places make five teams of four: place 7 is index 3 of team 2 and holds pilot 631. The
    // highest UID, 19 * 90 + 1 = 1711, is still within pilotCount.
    for (int32_t place = 0; place < 20; ++place)
      teams.push_back(make<TeamSlot>({.ownerUID = owner,
                                      .teamNumber = place / 4 + 1,
                                      .teamIndex = place % 4,
                                      .pilotUID = place * 90 + 1}));
    store->UpdateTeamSlotList(owner, teams);
  }
};

void sortingPilots(benchmark::State& state) {  // the yardstick
  Crowd crowd;
  const SortedList pilots{"targetModePilot", CommonSorting::CommonPilotSorting,
                          CommonSorting::CommonPilotFilter};
  for (auto _ : state) benchmark::DoNotOptimize(pilots.of(DataManager::instance()->GetPilotInsList()).size());
}
BENCHMARK(sortingPilots)->Unit(benchmark::kMicrosecond);

void openingThePilotsList(benchmark::State& state) {
  Crowd crowd;
  engine::module<engine::Stage>();
  const auto root = crowd.engine.templates.instantiate("ui/Root");
  const auto workshop = UpgradePilotPanel::Create(*root);
  // The part is switched once ahead of the loop, so that only init is timed.
  workshop->changePart(UpgradePilotPanel::nextPanel::SelectedPart, false);
  for (auto _ : state) workshop->m_selectPart->init(UpgradeSelectPilot::mode::selectMode);
}
BENCHMARK(openingThePilotsList)->Unit(benchmark::kMicrosecond);

}  // namespace
