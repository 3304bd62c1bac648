// What it costs to fold pushes of the server into the store: a merge takes as long as both lists, not their
// product.
#include "data/store/DataCommon.h"
#include "data/store/masterDataMerge.h"
#include "wire/master/DSStuff.h"
#include "wire/master/pilots.h"
#include "wire/player/inventory.h"

#include <benchmark/benchmark.h>

namespace {

List<PilotInstance> pilots(int64_t from, int64_t count) {
  List<PilotInstance> rows;
  for (int64_t i = 0; i < count; ++i)
    rows.push_back(make<PilotInstance>({.UID = 1'000'000'007 * (from + i)}));
  return rows;
}

// Pushed rows and held rows; half of the pushed ones are known.
void inventoryPush(benchmark::State& state) {
  const List<PilotInstance> held = pilots(0, state.range(1)),
                            pushed = pilots(state.range(1) - state.range(0) / 2, state.range(0));
  for (auto _ : state) {
    List<PilotInstance> rows = held;
    DataCommon::UpdateSomeList(rows, pushed, std::vector<int64_t>(), &PilotInstance::UID);
    benchmark::DoNotOptimize(rows);
  }
}
BENCHMARK(inventoryPush)
    ->Args({1, 2000})
    ->Args({2000, 2000})
    ->Args({20000, 20000})
    ->Unit(benchmark::kMicrosecond);

void masterDataPush(benchmark::State& state) {
  DSStuff held, pushed;
  for (int32_t i = 0; i < state.range(1); ++i) held.PilotDSDataList.push_back(make<PilotDSData>({.ID = i}));
  for (int32_t i = 0; i < state.range(0); ++i)
    pushed.PilotDSDataList.push_back(
        make<PilotDSData>({.ID = static_cast<int32_t>(state.range(1) - state.range(0) / 2 + i)}));
  for (auto _ : state) {
    DSStuff data = held;
    masterData::Changes changes;
    masterData::merge(data, pushed, changes);
    benchmark::DoNotOptimize(data);
  }
}
BENCHMARK(masterDataPush)
    ->Args({1, 2000})
    ->Args({2000, 2000})
    ->Args({20000, 20000})
    ->Unit(benchmark::kMicrosecond);

}  // namespace
