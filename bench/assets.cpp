// What it costs to have two hundred icons out of the version cache, ready to be drawn, beside the bare
// reading, unpacking and decoding.
#include "assets/AssetBundleCacher.h"
#include "data/persist/AssetLinkData.h"
#include "data/persist/SaveDataManager.h"
#include "engine/bundles/takePicture.h"
#include "engine/core/Background.h"
#include "engine/core/Engine.h"
#include "engine/system/TemporaryHome.h"
#include "engine/system/files.h"

#include <benchmark/benchmark.h>
#include <filesystem>

namespace {

// Two benchmarks turn the same pack of 200 pictures into textures. One keeps the pack in the
// bundle cache, saves a link for each icon and asks the cacher for them by name, stepping the
// engine until the callback has counted them all. The other reads the pack from a file and decodes
// it picture by picture. Both build the pack before the timed loop, and nameOf ties pack entries,
// links and requests together.
constexpr int count = 200;
constexpr const char* address = "http://127.0.0.1/icons";

std::string nameOf(int icon) { return "icon" + std::to_string(icon); }

// Those of the weapons, again and again.
std::string packIcons() {
  std::vector<std::string> pictures;
  for (const auto& file : std::filesystem::directory_iterator(CONTENT_DIR "/pictures/Textures/weaponicon"))
    pictures.push_back(engine::readFile(file.path().string()).value());
  std::vector<engine::Bundle::File> files;
  // The names differ while the pictures repeat: with 30 pictures, icon 31 gets picture 31 % 30 =
  // 1. The folder must hold at least one, as their number is the divisor.
  for (int i = 0; i < count; ++i)
    files.push_back({"pictures", nameOf(i) + ".png", pictures[static_cast<size_t>(i) % pictures.size()]});
  return engine::Bundle::pack(files);
}

void iconsFromCache(benchmark::State& state) {
  const engine::TemporaryHome home;
  engine::Engine engine{CONTENT_DIR};
  engine::BundleCache::keep(address, 1, packIcons());
  std::string links;
  for (int i = 0; i < count; ++i)
    links += "<Link name=\"" + nameOf(i) + "\" url=\"" + address + "\" ver=\"1\"/>";
  SaveDataManager::instance()->AssetLinkSave(
      make<AssetLinkData>({"1", "<Root><Groups><Group name=\"weaponicon\"><Links>" + links +
                                    "</Links></Group></Groups></Root>"}));
  AssetBundleManager::Instance()->VerifyAssetLink("1", "");
  AssetBundleManager::Instance()->Initialize();
  const auto& cache = AssetBundleCacher::Instance();
  for (auto _ : state) {
    cache->Reset();
    int due = count;
    // A null icon does not lower due, so the loop below ends only when all 200 have come as
    // textures. The reference to due holds for this round alone.
    const std::function<void(engine::TexturePtr)> taken = [&due](const engine::TexturePtr& icon) {
      if (icon) --due;
    };
    for (int i = 0; i < count; ++i) cache->PrepareResource("weaponicon", nameOf(i), taken);
    while (due > 0) {
      engine.step(1.0f / 60);
      engine::module<engine::Background>().settle();
    }
  }
}
// Counts the processor time of the whole process, so work on other threads is not left out.
BENCHMARK(iconsFromCache)->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond);

void iconsBare(benchmark::State& state) {
  const engine::TemporaryHome home;
  const std::string file = home.folder() + "/icons";
  engine::writeFile(file, packIcons());
  for (auto _ : state) {
    const auto bundle = engine::Bundle::open(engine::readFile(file).value());
    std::vector<engine::TexturePtr> icons;  // kept, as those that are to be drawn
    for (int i = 0; i < count; ++i) icons.push_back(engine::decodePicture(*bundle, nameOf(i)));
  }
  state.SetLabel("iconsFromCache may take 1.3 times as long");
}
BENCHMARK(iconsBare)->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond);

}  // namespace
