// Continuations and timers at their limits: more values in one frame than any screen makes, and many timers
// of which few are due.
#include "core/async/HelpDelayer.h"
#include "engine/core/Engine.h"

#include <benchmark/benchmark.h>

namespace {

// Four benchmarks load the callback links and the delay timers, and drive them by stepping the
// engine by hand. The first three count or keep what the callbacks deliver and report an error
// when something is missing, so a run that drops work does not pass as a fast one. The last times
// only the starting of timers.
void triggersInOneFrame(benchmark::State& state) {
  engine::Engine engine(CONTENT_DIR);
  for (auto _ : state) {
    int last = 0;
    LCB lcb = LCB::make();
    lcb->SetCB_End([&](int x) { last = x; });
    for (int x = 1; x <= 200000; ++x) lcb->Trigger(x);
    engine.step(0.016f);
    // The callback overwrites last, so it holds 200000 only if the final value came within this
    // one frame and after the others.
    if (last != 200000) state.SkipWithError("a value was lost");
  }
  state.SetItemsProcessed(state.iterations() * 200000);
}
BENCHMARK(triggersInOneFrame)->Unit(benchmark::kMillisecond);

void chainsOfThreeLinks(benchmark::State& state) {
  engine::Engine engine(CONTENT_DIR);
  for (auto _ : state) {
    int ended = 0;
    for (int i = 0; i < 1000; ++i)
      LinkCallBack::DirectExec(i)
          ->SetCB([](int x) { return LinkCallBack::DirectExec(x + 1); })
          ->SetCB([](int x) { return LinkCallBack::DirectExec(x + 1); })
          ->SetCB_End([&](int) { ++ended; });
    // A chain that has not ended after these five frames counts as lost.
    for (int frame = 0; frame < 5; ++frame) engine.step(0.016f);
    if (ended != 1000) state.SkipWithError("a chain was lost");
  }
  state.SetItemsProcessed(state.iterations() * 1000);
}
BENCHMARK(chainsOfThreeLinks)->Unit(benchmark::kMicrosecond);

// One frame with 10,000 timers, of which 100 fire and start again.
void frameWithManyTimers(benchmark::State& state) {
  engine::Engine engine(CONTENT_DIR);
  int fired = 0;
  // A million seconds is 62.5 million frames of 0.016 s, so these timers only wait.
  for (int i = 0; i < 9900; ++i) HelpDelayer::Instance()->DelayDo(1e6f, [] {});
  Ref<Object> guard = Object::make("guard");
  for (int i = 0; i < 100; ++i)
    HelpDelayer::Instance()->SetTimeInterval_Safe(0.016f, guard, [&] { ++fired; });
  // The check below asks for 100 calls per timed frame, and this untimed frame leaves room for a
  // late start: 1,000 rounds make 1,001 frames but need only 100,000 calls.
  engine.step(0.016f);
  for (auto _ : state) engine.step(0.016f);
  if (fired < 100 * state.iterations()) state.SkipWithError("timers did not fire");
}
BENCHMARK(frameWithManyTimers)->Unit(benchmark::kMicrosecond);

void startingTenThousandTimers(benchmark::State& state) {
  engine::Engine engine(CONTENT_DIR);
  for (auto _ : state) {
    for (int i = 0; i < 10000; ++i) HelpDelayer::Instance()->DelayDo(static_cast<float>(i % 100), [] {});
    // Clearing away the 10,000 timers happens with the clock stopped, so only DelayDo is measured.
    state.PauseTiming();
    HelpDelayer::UnInstatce();
    engine.step(0.016f);
    state.ResumeTiming();
  }
}
BENCHMARK(startingTenThousandTimers)->Unit(benchmark::kMicrosecond);

}  // namespace
