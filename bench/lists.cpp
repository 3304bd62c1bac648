// What long lists cost: a frame in which the player drags one, and putting one in order.
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/math/Random.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/view/Stage.h"
#include "ui/lists/CommonSorter.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "wire/master/DSStuff.h"
#include "wire/master/parts.h"
#include "wire/player/inventory.h"

#include <algorithm>
#include <benchmark/benchmark.h>
#include <numeric>

namespace {

// Each pass of the drag moves the list's panel by 20 units and steps the engine by one frame, so
// the time covers whatever the populator does with its rows, which are BenchRow objects filled
// through a callback. The sorting pair works on equal counts: sortingNumbers orders plain
// integers, while sortingWeapons sends weapon instances through CommonSorting once their master
// data is in the store. Setup stays ahead of the timed loops.
struct BenchRow : Component {
  Ref<engine::Label> Text;
};
COMPONENT(BenchRow, Text)

// The same for 10,000 entries as for 30.
void draggingAList(benchmark::State& state) {
  engine::Engine engine{CONTENT_DIR};
  engine::module<engine::Stage>();
  const auto root = engine.templates.instantiate("ui/Root");
  const auto list = engine.templates.instantiate("ui/InfiniteListPopulator", root.get())
                        ->component<InfiniteListPopulator>();
  list->rows<BenchRow>("ui/Row", [](BenchRow& row, int entry) { row.Text->text = std::to_string(entry); });
  std::vector<int> entries(static_cast<size_t>(state.range(0)));
  std::iota(entries.begin(), entries.end(), 0);
  list->InitTableView(entries, 0, false);
  float way = 20;  // a fast drag, there and back
  for (auto _ : state) {
    // At a relative index of 1 or more the drag turns to -20, at 0 or less to 20, and in between
    // it keeps its last direction, so it can go on for any number of iterations.
    if (list->getRelativeIdx() >= 1) way = -20;
    if (list->getRelativeIdx() <= 0) way = 20;
    list->draggablePanel->moveRelative({0, way, 0});
    engine.step(1.0f / 60);
  }
}
BENCHMARK(draggingAList)->Arg(30)->Arg(10000)->Unit(benchmark::kMicrosecond);

constexpr int weaponCount = 5000, kinds = 400;

void sortingNumbers(benchmark::State& state) {  // the yardstick
  std::vector<int32_t> numbers(weaponCount);
  for (int32_t& number : numbers) number = engine::Random::presentation().range(0, 1000000);
  for (auto _ : state) {
    // Sorting in place would leave the next pass with numbers already in order, so each pass takes
    // a fresh copy, whose cost is part of the result.
    auto sorted = numbers;
    std::ranges::sort(sorted);
    benchmark::DoNotOptimize(sorted.data());
  }
}
BENCHMARK(sortingNumbers)->Unit(benchmark::kMicrosecond);

// By attack and hit rate at their levels.
void sortingWeapons(benchmark::State& state) {
  engine::Engine engine{CONTENT_DIR};
  auto& random = engine::Random::presentation();
  auto stuff = make<DSStuff>();
  for (int32_t id = 1; id <= kinds; ++id)
    stuff->WeaponDSDataList.push_back(make<WeaponDSData>(
        {.ID = id, .Attack = random.range(10, 60), .Hit = random.range(10, 90), .AttackUP = 20, .HitUP = 3}));
  DataManager::instance()->UpdateStuffData(stuff);
  List<WeaponInstance> weapons;
  // With 5000 weapons over 400 kinds, about 12 on average share a master record and differ only in
  // UID and level.
  for (int uid = 0; uid < weaponCount; ++uid)
    weapons.push_back(make<WeaponInstance>(
        {.UID = uid, .weaponID = random.range(1, kinds + 1), .LV = random.range(1, 60)}));
  for (auto _ : state)
    benchmark::DoNotOptimize(CommonSorting::SortAndFilterList(
                                 weapons, {{CommonSorter::ATKSort, -1}, {CommonSorter::HitSort, -1}}, {})
                                 .size());
}
BENCHMARK(sortingWeapons)->Unit(benchmark::kMicrosecond);

}  // namespace
