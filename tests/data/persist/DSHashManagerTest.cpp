/*
 * Pushes hashes into DSHashManager, lets frames pass and counts the pages on the disk. A hash may
 * be saved only after the table it describes, and one pushed while saved hashes are being loaded
 * must join them. Loading and saving go on over several frames, so each step is followed by enough
 * of them to finish.
 */
#include "data/persist/DSHashManager.h"
#include "data/persist/SaveDataManager.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "tests/data/persist/fixture.h"
#include "tests/data/persist/interrupted.h"
#include "wire/master/DSStuff.h"
#include "wire/master/pilots.h"

namespace {

class DSHashManagerTest : public PersistTest {
 protected:
  engine::Engine engine{CONTENT_DIR};

  DSHashManagerTest() {
    DataManager::instance()->LoadStuffData();
    // Gives the load begun above 60 frames, 1.2 seconds of game time, to finish before a test
    // pushes anything.
    frames(60);
  }
  void frames(int count = 30) {
    for (int i = 0; i < count; ++i) engine.step(0.02f);
  }
  static void push(const char* key, const char* table = "T") {
    const Ptr<DSHash> row = make<DSHash>({.KeyJson = key, .FieldNameInStuff = table, .Hash = "1"});
    DSHashManager::Instance()->UpdateByHashList(make<DSHashList>({.addList = {row}}));
  }
  static size_t savedPages() {
    // Opens the folder anew, so it counts what was written and not what the manager holds.
    return ServerPages<DSHashList>("DSHash")
        ->getAllDataBlock([](const std::string& key) { return key; })
        .size();
  }
};

}  // namespace

// Otherwise the comparison at the next start would find in order what is not on the disk.
TEST_F(DSHashManagerTest, HashesAreSavedOnceTheirTableIs) {
  push("1", "PilotDSDataList");  // whichever comes first
  DataManager::instance()->UpdateStuffData(
      make<DSStuff>({.PilotDSDataList = {make<PilotDSData>({.ID = 1, .update_time = 1})}}));
  {
    const FullDisk full;
    frames();
  }
  // There is room again, but the table has not been saved, so its hash must still wait.
  frames();
  EXPECT_EQ(savedPages(), 0u);
  DataManager::instance()->SaveStuffData();
  frames();
  EXPECT_EQ(savedPages(), 1u);
}

TEST_F(DSHashManagerTest, HashesPushedDuringALoadJoinTheSavedOnes) {
  push("a");
  frames();
  // The row "a" is now on the disk only, so it must come back through LoadData.
  DSHashManager::UnInstatce();  // the next start of the client

  DSHashManager::Instance()->LoadData();
  engine.step(0.02f);
  engine.step(0.02f);
  push("b");
  frames();
  ServerPages<DSHashList> pages("DSHash");
  const auto saved = pages->getAllDataBlock([](const std::string& key) { return key; });
  ASSERT_EQ(saved.size(), 1u);
  // Both rows are in one page: "a" from the disk and "b" from the push.
  EXPECT_EQ(saved.begin()->second->addList.size(), 2u);
}
