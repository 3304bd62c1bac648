/*
 * Runs the registered benchmarks within a temporary home and returns 2 if an argument is not
 * recognized.
 */
#include "engine/system/TemporaryHome.h"

#include <benchmark/benchmark.h>

int main(int count, char** words) {
  const engine::TemporaryHome home;
  benchmark::Initialize(&count, words);
  if (benchmark::ReportUnrecognizedArguments(count, words)) return 2;
  benchmark::RunSpecifiedBenchmarks();
}
