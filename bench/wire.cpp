// A table of 20,000 robot parts as a message and as JSON, beside protoc's code and the bare JSON library.
#include "bench/tableOfParts.h"
#include "engine/fields/json.h"
#include "robotParts.pb.h"
#include "wire/codec.h"

#include <benchmark/benchmark.h>
#include <malloc.h>
#include <rapidjson/document.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

namespace {

// Memory stays with the process between runs: the codecs are compared, not how the system hands out pages.
const bool keepsMemory = mallopt(M_TRIM_THRESHOLD, 1 << 30) && mallopt(M_MMAP_THRESHOLD, 1 << 30);

// Made on the first call and then kept, so that the benchmarks which need the message all work on
// the same bytes.
const std::string& message() {
  static const std::string made = encode(tableOfParts());
  return made;
}
// Only the list of rows is written, not the record around it, so the text is one array.
// readJsonLibrary() depends on that: rapidjson allows Size() for arrays only.
const std::string& json() {
  static const std::string made = engine::toJson(tableOfParts().RobotPartsDSDataList);
  return made;
}

void encodeRecords(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(encode(tableOfParts()));
  state.SetBytesProcessed(state.iterations() * static_cast<int64_t>(message().size()));
}
void encodeProtoc(benchmark::State& state) {
  // Parsed once before the loop, so that only the writing is timed. The bytes must equal those of
  // encode(), or the two would be measured on different work; after SkipWithError() the loop makes
  // no rounds.
  yardstick::Table table;
  table.ParseFromString(message());
  if (table.SerializeAsString() != message()) state.SkipWithError("the two codecs differ");
  for (auto _ : state) benchmark::DoNotOptimize(table.SerializeAsString());
}
void decodeRecords(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(decode<DSStuff>(message()));
}
void decodeProtoc(benchmark::State& state) {
  for (auto _ : state) {
    // A new table in each round, so that making and freeing its rows is timed, as it is for the
    // value that decode() returns.
    yardstick::Table table;
    table.ParseFromString(message());
    benchmark::DoNotOptimize(table.rows_size());
  }
}

void writeJsonRecords(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(engine::toJson(tableOfParts().RobotPartsDSDataList));
  state.SetBytesProcessed(state.iterations() * static_cast<int64_t>(json().size()));
}
void writeJsonLibrary(benchmark::State& state) {
  rapidjson::Document document;
  document.Parse(json().data(), json().size());
  for (auto _ : state) {
    rapidjson::StringBuffer buffer;
    rapidjson::Writer<rapidjson::StringBuffer> writer(buffer);
    document.Accept(writer);
    // The copy out of the buffer is timed too, so that each round ends with a string of its own.
    benchmark::DoNotOptimize(std::string(buffer.GetString(), buffer.GetSize()));
  }
}
void readJsonRecords(benchmark::State& state) {
  for (auto _ : state) {
    List<RobotPartsDSData> rows;
    engine::fromJson(json(), rows);
    benchmark::DoNotOptimize(rows.size());
  }
}
void readJsonLibrary(benchmark::State& state) {
  for (auto _ : state) {
    // This yields rapidjson's tree of values and no typed rows, so filling the fields of records
    // is not part of its time.
    rapidjson::Document document;
    document.Parse(json().data(), json().size());
    benchmark::DoNotOptimize(document.Size());
  }
}

BENCHMARK(decodeRecords)->Unit(benchmark::kMillisecond);
BENCHMARK(decodeProtoc)->Unit(benchmark::kMillisecond);
BENCHMARK(encodeRecords)->Unit(benchmark::kMillisecond);
BENCHMARK(encodeProtoc)->Unit(benchmark::kMillisecond);
BENCHMARK(readJsonRecords)->Unit(benchmark::kMillisecond);
BENCHMARK(readJsonLibrary)->Unit(benchmark::kMillisecond);
BENCHMARK(writeJsonRecords)->Unit(benchmark::kMillisecond);
BENCHMARK(writeJsonLibrary)->Unit(benchmark::kMillisecond);

}  // namespace
