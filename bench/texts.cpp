// What it costs to show texts.
#include "core/texts/Localization.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "rules/LCCDataQueryer.h"
#include "wire/master/DSStuff.h"
#include "wire/master/shop.h"

#include <benchmark/benchmark.h>

namespace {

// The fixture prepares an engine, two texts and 2000 items outside the timed loops and drops the
// engine afterwards. One benchmark puts a number into a plain text, the other resolves a text that
// is a query over the stored items, so their difference shows the price of the lookup.
class Texts : public benchmark::Fixture {
 public:
  void SetUp(const benchmark::State&) override {
    engine = std::make_unique<engine::Engine>(CONTENT_DIR);
    Object::make("texts")->add<Localize>();
    LCCDataQueryer::Instance()->Init();
    // The argument replaces {0}, so 1999 makes the query read the Name of the item with that ID.
    // The quotes keep its commas from splitting the CSV field.
    Localization::LoadCSV(
        "KEY,zhTW\n[plain],Level {0}\n"
        "[query],\"[LCCEXP]($name),$id={0},$name=DS[=].itemDSList[ID=($id)].Name\"");
    auto stuff = make<DSStuff>();
    for (int id = 1; id <= 2000; ++id) {
      stuff->itemDSList.push_back(make<ItemDSData>());
      stuff->itemDSList.back()->ID = id;
      stuff->itemDSList.back()->Name = "item " + std::to_string(id);
    }
    DataManager::instance()->UpdateStuffData(stuff);
  }
  void TearDown(const benchmark::State&) override { engine.reset(); }

  std::unique_ptr<engine::Engine> engine;
};

BENCHMARK_F(Texts, TextWithArgument)(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(Localize::Get("[plain]", 7));
}

BENCHMARK_F(Texts, NameOfOneOf2000Items)(benchmark::State& state) {
  // Checked once ahead of the loop, so that a failed lookup is not timed as a fast one.
  if (Localize::Get("[query]", 1999) != "item 1999") state.SkipWithError("not found");
  for (auto _ : state) benchmark::DoNotOptimize(Localize::Get("[query]", 1999));
}

}  // namespace
