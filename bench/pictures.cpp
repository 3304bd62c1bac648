// What the pictures of a screen cost the frame in which it opens, when they are decoded on the way and when
// they have been foreseen.
#include "engine/core/Engine.h"
#include "engine/ui/Atlas.h"
#include "engine/ui/foresee.h"

#include <benchmark/benchmark.h>
#include <optional>
#include <thread>

namespace {

void picturesOfAScreen(benchmark::State& state) {
  std::optional<engine::Engine> engine;
  for (auto _ : state) {
    state.PauseTiming();
    engine.reset();
    engine.emplace(CONTENT_DIR);
    if (state.range(0)) engine::foresee("templates", "result/Scene");
    while (!engine::isForeseen()) std::this_thread::yield();
    state.ResumeTiming();
    if (!engine::Atlas::load("result") || !engine::Atlas::load("common")) state.SkipWithError("no pictures");
  }
}
BENCHMARK(picturesOfAScreen)
    ->Arg(0)
    ->Arg(1)
    ->ArgName("foreseen")
    ->Unit(benchmark::kMillisecond)
    ->Iterations(20);

}  // namespace
