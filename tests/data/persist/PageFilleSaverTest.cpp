/*
 * Adds event chapters to a PageFilleSaver and checks which of them stay in memory and which on the
 * disk. The two numbers given to the constructor limit the records in memory and the files in the
 * folder, and -1 sets no limit. A second saver on the same folder starts with an empty memory, so
 * the tests use one to see what was written.
 */
#include "data/persist/PageFilleSaver.h"
#include "engine/core/Engine.h"
#include "tests/data/persist/fixture.h"
#include "wire/master/events.h"

using testing::ElementsAre;

namespace {

using Saver = PageFilleSaver<int64_t, EventChapterDS>;

class PageFilleSaverTest : public PersistTest {
 protected:
  const std::string pages = Common::GetSaveDataPath("Chapters");

  static Ptr<EventChapterDS> chapter(int32_t id) { return make<EventChapterDS>({.ID = id}); }
  static int64_t toKey(const std::string& text) { return std::stoll(text); }
};

}  // namespace

TEST_F(PageFilleSaverTest, RecordsUsedLongestAgoLeaveTheMemoryFirst) {
  const auto saver = std::make_shared<Saver>(pages, 2, 0);  // nothing on the disk shows what is in memory
  for (int32_t id : {-1, 2}) saver->addDataBlock(id, chapter(id), true);
  // Reading counts as use. This leaves 2 as the record used longest ago, and it goes when 3 is
  // added.
  EXPECT_EQ(saver->getDataBlock(-1)->ID, -1);
  saver->addDataBlock(3, chapter(3), true);
  EXPECT_TRUE(saver->getDataBlock(-1));
  EXPECT_FALSE(saver->getDataBlock(2));
  EXPECT_TRUE(saver->getDataBlock(3));
}

// Readers change the record that they get and do not always add it again.
TEST_F(PageFilleSaverTest, ARecordChangedInMemoryIsWrittenOnItsWayOut) {
  // Memory has room for one record, so adding 2 sends 1 out to its file.
  const auto saver = std::make_shared<Saver>(pages, 1, -1);
  for (int32_t id : {1, 2}) saver->addDataBlock(id, chapter(id), true);
  // Reads 1 back from its file and changes it in memory, without adding it again.
  saver->getDataBlock(1)->description = "read";
  EXPECT_EQ(saver->getDataBlock(1)->description, "read");
  // Needs the only place in memory, so the changed record 1 is written before it leaves.
  saver->getDataBlock(2);
  EXPECT_EQ(Saver(pages).getDataBlock(1)->description, "read");
  saver->removeDataBlock(1);
  EXPECT_FALSE(Saver(pages).getDataBlock(1));
}

TEST_F(PageFilleSaverTest, AFullFolderDropsTheFilesReadLongestAgo) {
  const auto saver = std::make_shared<Saver>(pages, 10, 2);
  for (int32_t id : {1, 2, 3}) {
    // Moves the clock on so that each file has its own time and the oldest is clear.
    clock.advance(engine::TimeSpan(1));
    saver->addDataBlock(id, chapter(id), true);
  }
  EXPECT_THAT(filesIn(pages), ElementsAre("2", "3", "Metaa.meta"));
  EXPECT_TRUE(saver->getDataBlock(1)) << "it is still in memory";
}

TEST_F(PageFilleSaverTest, AllRecordsAreReadAtOnceOrOneAFrameWithTheProgress) {
  engine::Engine engine(CONTENT_DIR);
  const auto writer = std::make_shared<Saver>(pages, -1, -1);
  for (int32_t id : {7, 8, 9}) writer->addDataBlock(id, chapter(id), true);
  // Key 8 must still be reported, with nothing as its record, and must not keep 9 from being read.
  ASSERT_FALSE(engine::writeFile(pages + "/8", "damaged"));
  const auto saver = std::make_shared<Saver>(pages, -1, -1);
  const Ref<Object> go = Object::make("reader");

  std::vector<float> progress;
  Ptr<Saver::All> all;
  saver->getAllDataBlockLCB(go, toKey)->SetCB([&](Saver::Progress report) {
    progress.push_back(report.Key);
    all = report.Value;
  });
  for (int i = 0; i < 20; ++i) engine.step(0.02f);
  // Starts with a small value, then gives the share that is done before each of the three records:
  // 0, 1/3 and 2/3. The last report is 1 and comes with all of them.
  EXPECT_THAT(progress, ElementsAre(0.001f, 0, 1 / 3.f, 2 / 3.f, 1));
  ASSERT_EQ(all->size(), 3u);
  EXPECT_EQ(all->at(7)->ID, 7);
  EXPECT_FALSE(all->at(8));
  EXPECT_EQ(all->at(9)->ID, 9);
  // Reading at once must give the same result, the damaged record included.
  EXPECT_EQ(saver->getAllDataBlock(toKey), *all);
}
