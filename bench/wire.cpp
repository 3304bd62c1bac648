// A table of 20,000 robot parts as a message and as JSON, beside protoc's code and the bare JSON library.
#include "engine/fields/json.h"
#include "robotParts.pb.h"
#include "wire/codec.h"
#include "wire/master/DSStuff.h"
#include "wire/master/parts.h"

#include <benchmark/benchmark.h>
#include <malloc.h>
#include <rapidjson/document.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

namespace {

// Memory stays with the process between runs: the codecs are compared, not how the system hands out pages.
const bool keepsMemory = mallopt(M_TRIM_THRESHOLD, 1 << 30) && mallopt(M_MMAP_THRESHOLD, 1 << 30);

const DSStuff& table() {
  static const DSStuff made = [] {
    DSStuff stuff;
    for (int i = 1; i <= 20000; ++i) {
      const std::string id = std::to_string(i);
      stuff.RobotPartsDSDataList.push_back(make<RobotPartsDSData>(
          {.ID = i,
           .GroupID = i / 4,
           .Name = "機體部件 " + id,
           .GroupName = "Group" + id,
           .Place = i % 4 + 1,
           .Type = i % 7,
           .Country = i % 3,
           .Landform = i % 5,
           .Rare = i % 6,
           .Cost = i % 30,
           .HP = 1000 + i,
           .HEDEF = 100 + i % 90,
           .CSDEF = 100 + i % 80,
           .APDEF = 100 + i % 70,
           .Maneuvering = i % 300,
           .Operation = i % 200,
           .Move = i % 6,
           .WeaponLoad = i % 500,
           .Skill01ID = i % 900,
           .Model3DID = "model_" + id,
           .Description = "A part that was built for the war and outlived it, number " + id,
           .update_time = 1500000000000 + i,
           .HPUP = i % 40,
           .HEDEFUP = 3,
           .CSDEFUP = 2,
           .APDEFUP = 1,
           .ManeuveringUP = 1,
           .OperationUP = 1,
           .UpLVCostID = i % 50,
           .PINID = "icon_" + id,
           .Reform = i % 4,
           .BoostID = "0",
           .SellItemCount = i % 9}));
    }
    return stuff;
  }();
  return made;
}
const std::string& message() {
  static const std::string made = encode(table());
  return made;
}
const std::string& json() {
  static const std::string made = engine::toJson(table().RobotPartsDSDataList);
  return made;
}

void encodeRecords(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(encode(table()));
  state.SetBytesProcessed(state.iterations() * static_cast<int64_t>(message().size()));
}
void encodeProtoc(benchmark::State& state) {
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
    yardstick::Table table;
    table.ParseFromString(message());
    benchmark::DoNotOptimize(table.rows_size());
  }
}

void writeJsonRecords(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(engine::toJson(table().RobotPartsDSDataList));
  state.SetBytesProcessed(state.iterations() * static_cast<int64_t>(json().size()));
}
void writeJsonLibrary(benchmark::State& state) {
  rapidjson::Document document;
  document.Parse(json().data(), json().size());
  for (auto _ : state) {
    rapidjson::StringBuffer buffer;
    rapidjson::Writer<rapidjson::StringBuffer> writer(buffer);
    document.Accept(writer);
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
