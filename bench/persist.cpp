// A large table saved and loaded, against the bare cost of packing and unpacking the same text with the same
// libraries.
#include "bench/barePacking.h"
#include "bench/tableOfParts.h"
#include "data/persist/GenralSaveworkAdpter.h"

#include <benchmark/benchmark.h>
#include <filesystem>

namespace {

void saveAndLoad(benchmark::State& state) {
  const std::string file = std::filesystem::temp_directory_path() / "cindergate-bench.dat";
  for (auto _ : state) {
    GenralSaveworkAdpter<DSStuff> work(file);
    work.Save(tableOfParts());
    if (work.Load()->RobotPartsDSDataList.size() != 20000) state.SkipWithError("rows were lost");
  }
  std::filesystem::remove(file);
}
BENCHMARK(saveAndLoad)->Unit(benchmark::kMillisecond);

void saveAndLoad_bare(benchmark::State& state) {
  const std::string text = engine::toJson(tableOfParts());
  for (auto _ : state) {
    const std::string encrypted = bareCipher(barePack(text), true);
    if (bareUnpack(bareCipher(encrypted, false), text.size()) != text)
      state.SkipWithError("the text was lost");
  }
  state.SetLabel("saveAndLoad may take 1.5 times as long");
}
BENCHMARK(saveAndLoad_bare)->Unit(benchmark::kMillisecond);

}  // namespace
