/*
 * Loads the shipped tables and then those of a requested bundle, and checks what ConfigData and
 * other readers end up with. The fixture puts its own function in the place of RequestAsset, which
 * keeps the callback. A test therefore calls getAllCsv first and then plays the answer itself
 * through loaded, with a result code and a lookup by table name. Routines that wait for success
 * move on only when the engine steps.
 */
#include "data/persist/CSVManager.h"
#include "data/persist/ConfigData.h"
#include "engine/core/Engine.h"
#include "tests/data/persist/fixture.h"

using testing::Contains;
using testing::ElementsAre;

namespace {

class CSVManagerTest : public PersistTest {
 protected:
  engine::Engine engine{CONTENT_DIR};
  CSVManager& tables = *CSVManager::Instance();
  CSVManager::Loaded loaded;  // the open request for the bundle
  int requests = 0;

  CSVManagerTest() {
    CSVManager::RequestAsset = [this](const std::string& category, const std::string& id,
                                      CSVManager::Loaded done) {
      EXPECT_EQ(category + "/" + id, "csvJP/csv_config");
      loaded = std::move(done);
      ++requests;
    };
  }
  // The function set above captures this fixture, so it must not stay behind once the fixture is
  // gone.
  ~CSVManagerTest() override { CSVManager::RequestAsset = nullptr; }

  // The count is shared with the callback, which may run after this function has returned.
  std::shared_ptr<int> countSuccesses() {
    auto count = std::make_shared<int>(0);
    tables.ExecuteAfterRemoteCSVSuccess()->SetCB_End([count] { ++*count; });
    return count;
  }
  static std::optional<std::string> newConfig(const std::string& table) {
    // A table without text is reported as missing, which is where the two errors of the first test
    // come from.
    if (table != "Config") return std::nullopt;
    return "Key,Value\n[TERMS_URL],new";
  }
};

}  // namespace

TEST_F(CSVManagerTest, ShippedTablesAreReplacedByThoseOfTheBundle) {
  tables.loadLocalCsv();
  EXPECT_THAT(ConfigData::Instance()->Get("[TERMS_URL]"), testing::StartsWith("https://"));
  EXPECT_NE(ConfigData::Instance()->GetInt("[DEF_AdjutantID]", 0), 0);

  const auto before = countSuccesses();
  tables.getAllCsv();
  // While the first request is open, a second call must not send another.
  tables.getAllCsv();
  EXPECT_EQ(requests, 1);
  engine.step(0.02f);
  EXPECT_EQ(*before, 0);

  loaded(0, newConfig);
  EXPECT_TRUE(tables.isReady);
  EXPECT_EQ(ConfigData::Instance()->Get("[TERMS_URL]"), "new");
  // The shipped table had a number here. The bundle's Config lacks the key, so the default shows
  // that the table was replaced as a whole, not merged.
  EXPECT_EQ(ConfigData::Instance()->GetInt("[DEF_AdjutantID]", 0), 0);
  EXPECT_THAT(log.errors, ElementsAre("no such  csv :Localization", "no such  csv :InitBundle_FirstBattle"));
  const auto after = countSuccesses();
  engine.step(0.02f);
  // One routine began to wait before the tables came and one after, and both end in the same
  // frame.
  EXPECT_EQ(*before + *after, 2);

  tables.reset();
  EXPECT_FALSE(tables.isReady);
  EXPECT_EQ(ConfigData::Instance()->Get("[TERMS_URL]"), "");
}

TEST_F(CSVManagerTest, WithoutABundleTheTablesStayAndWhoeverWaitsGoesOnWaiting) {
  tables.loadLocalCsv();
  const auto successes = countSuccesses();
  for (const auto& [result, error] :
       {std::pair(4, "error: csv csv_config|respond:4"), {0, "empty: csv csv_config"}}) {
    // The first round leaves this true, so it is reset for the check below to mean something in
    // the second.
    tables.isReady = false;
    tables.getAllCsv();
    loaded(result, nullptr);
    EXPECT_TRUE(tables.isReady);
    EXPECT_THAT(log.errors, Contains(error));
  }
  engine.step(0.02f);
  EXPECT_EQ(*successes, 0);
  EXPECT_NE(ConfigData::Instance()->Get("[TERMS_URL]"), "");

  // The routine has been waiting since before both failures, and this later success still ends it.
  tables.getAllCsv();
  loaded(0, newConfig);
  engine.step(0.02f);
  EXPECT_EQ(*successes, 1);
}

TEST_F(CSVManagerTest, AReaderThatFailsDoesNotStopTheOthers) {
  std::string read;
  // A handler is a pair of functions, one that reads a table and one that empties what was read.
  // The second may be null.
  tables.addHandler("bad",
                    {[](const std::string&) { throw std::runtime_error("twice the same id"); }, nullptr});
  tables.addHandler("good", {[&](const std::string& text) { read += text; }, [&] { read = "emptied, "; }});
  tables.getAllCsv();
  // Each table's text is its own name, so "good" reads the word good after being emptied.
  loaded(0, [](const std::string& table) { return std::optional(table); });
  EXPECT_EQ(read, "emptied, good");
  EXPECT_TRUE(tables.isRemoteCSVed());
  EXPECT_THAT(failures, ElementsAre("bad: twice the same id"));
}
