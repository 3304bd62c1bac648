/*
 * Writes pages through PageFolder and checks the files, the list of keys in Metaa.meta and which
 * pages go when there are too many. The constructor takes the folder and the number of pages to
 * keep, with -1 for no limit. Opening a folder reads the list and compares it with the files
 * there, so many tests open it a second time to see what a new start would find. The fixture's
 * clock is moved by hand, which makes the order of use certain.
 */
#include "data/persist/PageFolder.h"
#include "engine/json/Json.h"
#include "tests/data/persist/fixture.h"

using engine::Json;
using engine::TimeSpan;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class PageFolderTest : public PersistTest {
 protected:
  const std::string pages = Common::GetSaveDataPath("Pages");
  const std::string metaFile = pages + "/Metaa.meta";

  void writeLater(PageFolder& target, const std::string& key) {
    // Two pages written at the same instant would have no clear order, so the clock moves first.
    clock.advance(TimeSpan(1));
    target.write(key, "\"" + key + "\"");
  }
};

}  // namespace

TEST_F(PageFolderTest, ListsItsKeysInAReadableMetaFile) {
  PageFolder(pages, -1).write("-5", "{}");
  const Json record = Json::parse(*engine::readFile(metaFile))["allRec"].items().at(0);
  EXPECT_EQ(record["keyName"].asText(), "-5");
  // The time is written as local time with its offset, which is +09:00 for the clock of these
  // tests.
  EXPECT_EQ(record["lastAccessTime"].asText(),
            engine::localNow().toText("yyyy'-'MM'-'dd'T'HH':'mm':'ss") + "+09:00");

  PageFolder reopened(pages, -1);
  EXPECT_THAT(reopened.keys(), ElementsAre("-5"));
  EXPECT_EQ(reopened.read("-5"), "{}");
  reopened.removeAll();
  // The list itself stays, but without keys, as the next line confirms by opening it again.
  EXPECT_THAT(filesIn(pages), ElementsAre("Metaa.meta"));
  EXPECT_THAT(PageFolder(pages, -1).keys(), IsEmpty());
}

TEST_F(PageFolderTest, DropsWhatWasReadLongestAgo) {
  PageFolder folder(pages, 2);
  for (const char* key : {"a", "b"}) writeLater(folder, key);
  clock.advance(TimeSpan(1));
  // Makes b the page used longest ago, so it is b that goes when c brings the number to three.
  folder.touch("a");
  writeLater(folder, "c");
  folder.trim();
  EXPECT_THAT(folder.keys(), ElementsAre("a", "c"));
  EXPECT_THAT(filesIn(pages), ElementsAre("Metaa.meta", "a", "c"));

  // With a limit of 0 nothing is written, not even the list.
  PageFolder none(pages + "2", 0);
  none.write("a", "1");
  EXPECT_THAT(filesIn(pages + "2"), IsEmpty());
}

TEST_F(PageFolderTest, AfterTheClockWentBackThePageJustSavedStays) {
  PageFolder folder(pages, 2);
  for (const char* key : {"a", "b"}) writeLater(folder, key);
  // After this a and c get earlier times than b, although they were used later. Going by time
  // alone would drop one of them, but b must go.
  clock.advance(-TimeSpan(48, 0, 0));
  folder.touch("a");
  folder.write("c", "1");
  folder.trim();
  EXPECT_THAT(folder.keys(), ElementsAre("a", "c"));
}

// In the hour that summer time repeats, the later of two readings shows the earlier time of day.
TEST_F(PageFolderTest, ComparesInstantsAcrossTheEndOfSummerTime) {
  // Taken as UTC, 0:50 and 1:10 are 02:50 and then 02:10 on the clocks of Berlin. Compared without
  // their offsets, the second page would seem the older one and be dropped.
  const engine::ManualClock berlin(engine::DateTime(2024, 10, 27, 0, 50, 0), "Europe/Berlin");
  PageFolder(pages, -1).write("first", "1");
  {
    const engine::ManualClock later(engine::DateTime(2024, 10, 27, 1, 10, 0), "Europe/Berlin");
    PageFolder(pages, -1).write("second", "2");
  }
  PageFolder reopened(pages, 1);
  reopened.trim();
  EXPECT_THAT(reopened.keys(), ElementsAre("second"));
}

TEST_F(PageFolderTest, ADamagedPageIsDeletedButStaysListed) {
  PageFolder folder(pages, -1);
  folder.write("a", "1");
  ASSERT_FALSE(engine::writeFile(pages + "/a", "damaged"));
  // The page cannot be read, so nothing is returned and its file is deleted. The key stays listed,
  // so whoever goes through the keys must expect a page to be missing.
  EXPECT_FALSE(folder.read("a"));
  EXPECT_THAT(filesIn(pages), ElementsAre("Metaa.meta"));
  EXPECT_THAT(folder.keys(), ElementsAre("a"));
}

TEST_F(PageFolderTest, PagesThatTheMetaFileLacksJoinTheListAgain) {
  PageFolder(pages, -1).write("1", "1");
  // Kept from the time when there was one page, so that the list can later be put back without
  // page 2.
  const std::string one = *engine::readFile(metaFile);
  PageFolder(pages, -1).write("2", "2");
  // What a write that was cut short leaves behind. It must not be listed as a page.
  ASSERT_FALSE(engine::writeFile(pages + "/3" + std::string(engine::unfinishedSuffix), "cut short"));
  // The list is in turn out of date, broken off in the middle and missing altogether. Each time
  // both pages must be found from their files.
  for (const std::string& list : {one, std::string(R"({"allRec": [{"keyName": "1"}, )"), std::string()}) {
    ASSERT_FALSE(engine::writeFile(metaFile, list));
    // The empty text stands for no list at all, so the file just written is removed again.
    if (list.empty()) std::filesystem::remove(metaFile);
    PageFolder folder(pages, -1);
    EXPECT_THAT(folder.keys(), testing::UnorderedElementsAre("1", "2")) << list;
    EXPECT_EQ(folder.read("2"), "2");
  }
}

TEST_F(PageFolderTest, NamesInTheMetaFileLeadNowhereElse) {
  const std::string outside = Common::GetSaveDataPath("accountN.dat");
  ASSERT_FALSE(engine::writeFile(outside, "the account"));
  Json records = Json::array();
  // All but the last would lead out of the folder, name the list itself or name no plain file.
  // They must be ignored, while "good" stays listed even though it has no file.
  for (const char* name : {"../accountN.dat", "", ".", "..", "Metaa.meta", "sub/page", "good"})
    records.push(Json::object({{"keyName", name},
                               {"createTime", "2024-01-01T00:00:00+00:00"},
                               {"lastAccessTime", "2024-01-01T00:00:00.1234567+00:00"}}));
  ASSERT_FALSE(engine::writeFile(metaFile, Json::object({{"allRec", records}}).write()));
  PageFolder folder(pages, -1);
  EXPECT_THAT(folder.keys(), ElementsAre("good"));
  // Deletes what is listed. Had "../accountN.dat" been accepted, this would delete the account
  // outside the folder.
  folder.removeAll();
  EXPECT_EQ(engine::readFile(outside), "the account");
}
