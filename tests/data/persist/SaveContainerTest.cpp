/*
 * Pins down the container that saves are stored in, and how saving and loading behave when files
 * are damaged, missing or cut off. A container is a 4 byte place, then the cipher text of the
 * gzipped record with a 64 byte digest of the plain text inserted at that place. The tests build
 * containers in memory or save them to `work.dat`, alter bytes, keys or the disk, and compare the
 * text and the error that a load gives back.
 */
#include "data/persist/SaveWorkBase.h"
#include "engine/crypto/compression.h"
#include "engine/crypto/digest.h"
#include "tests/data/persist/fixture.h"
#include "tests/data/persist/interrupted.h"

namespace {

// Makes the inherited members used here callable from the tests and ignores the name it is asked
// for, so that everything lands in one path.
struct Work : SaveWorkBase {
  std::string GetFilePath(const std::string&) const override { return Common::GetSaveDataPath("work.dat"); }
  using SaveWorkBase::_debugNotEncrypt;
  using SaveWorkBase::LoadText;
  using SaveWorkBase::SaveText;
};

class SaveContainerTest : public PersistTest {
 protected:
  Work work;
  std::string error;
};

// Copied out with memcpy, as the bytes of a string need not be aligned for an int32_t.
int32_t placeIn(const std::string& container) {
  int32_t place;
  std::memcpy(&place, container.data(), 4);
  return place;
}

}  // namespace

TEST_F(SaveContainerTest, HidesTheDigestInTheCipherText) {
  const std::string plain = R"({"nickName":"機体","LV":12})";
  const std::string container = work.CreateRequestBody(plain);
  // 4 bytes of place and 64 of digest surround cipher text that comes in blocks of 16, so the
  // remainder is that of 68, which is 4.
  ASSERT_EQ(container.size() % 16, 68 % 16);

  const auto place = static_cast<size_t>(placeIn(container));
  EXPECT_EQ(container.substr(4 + place, 64), engine::sha512(plain));
  // The halves of the joined key texts, 20 and 40 characters long, change places.
  const std::string key = engine::md5(
      "abcdef0123456789abcdef01234567"
      "AB12CD34EF56GH78IJ90"
      "0123456789");
  // Takes the digest out again. With place 10 the cipher text is bytes 4 to 13 and everything from
  // byte 78 (4 + 10 + 64) on.
  const std::string encrypted = container.substr(4, place) + container.substr(4 + place + 64);
  EXPECT_EQ(engine::decompress(engine::Aes(key, key).decrypt(encrypted), engine::Packing::gzip), plain);

  EXPECT_EQ(work.ResponseBodyToBinary(error, container), plain);
  EXPECT_NE(placeIn(work.CreateRequestBody(plain)), placeIn(container));
}

TEST_F(SaveContainerTest, EachSaveTakesOneStepOfTheGeneratorThatBattlesSeed) {
  engine::Random::game().seed(7);
  work.CreateRequestBody("any");
  work.CreateRequestBody("");
  // This draw must equal the one that follows two plain draws from the same seed. A save that drew
  // twice, or skipped its draw for the empty text, would shift all later numbers of a seeded run.
  const int32_t afterSaves = engine::Random::game().range(0, 1000000);
  engine::Random::game().seed(7);
  for (int i = 0; i < 2; ++i) engine::Random::game().range(0, 10);
  EXPECT_EQ(afterSaves, engine::Random::game().range(0, 1000000));
}

TEST_F(SaveContainerTest, DamageIsToldApartAndNeverThrows) {
  const std::string sound = work.CreateRequestBody("a record");
  // Flips the lowest bit of one byte, so the size stays the same and the contents alone can give
  // the damage away.
  auto changed = [&](size_t at) {
    std::string copy = sound;
    copy[at] ^= 1;
    return copy;
  };
  const size_t digest = 4 + static_cast<size_t>(placeIn(sound));
  // These four bytes are 2147483647 on a little-endian machine, the largest int32_t: adding 4 or
  // 64 to it in 32 bits would overflow before any comparison with the size.
  const std::string farPlace = "\xFF\xFF\xFF\x7F" + sound.substr(4);
  // 67 bytes is one less than the place and digest need. When the place is 0, byte 4 already
  // belongs to the digest, so the cipher text case changes the last byte instead.
  const struct {
    std::string name, content;
    const char* error;
  } cases[] = {
      {"no byte", "", "empty file"},
      {"3 bytes", sound.substr(0, 3), "empty file"},
      {"67 bytes", work.CreateRequestBody("").substr(0, 67), "small file"},
      {"place -1", "\xFF\xFF\xFF\xFF" + sound.substr(4), "small file"},
      {"place beyond the end", farPlace, "small file"},
      {"cut short", sound.substr(0, sound.size() - 1), "hmm"},
      {"a byte of the digest", changed(digest), "hmm"},
      {"a byte of the cipher text", changed(digest == 4 ? sound.size() - 1 : 4), "hmm"},
      {"nothing saved", work.CreateRequestBody(""), ""},
  };
  for (const auto& [name, content, expected] : cases) {
    // `writeFile` gives back an error, so false means that the file was written.
    ASSERT_FALSE(engine::writeFile(work.GetFilePath(""), content));
    EXPECT_EQ(work.LoadText(error, work.GetFilePath("")).value_or(""), "") << name;
    // `error` is carried from case to case; the last one expects it empty after several "hmm", so
    // a load has to clear it.
    EXPECT_EQ(error, expected) << name;
    EXPECT_EQ(engine::readFile(work.GetFilePath("")), content) << name << ": a load changes no file";
  }
}

TEST_F(SaveContainerTest, AFileThatCannotBeReadIsNotAMissingOne) {
  EXPECT_FALSE(work.LoadText(error, folder));
  EXPECT_EQ(error, "");
  // The path now exists but is a folder, which cannot be read as a file. Before this it was
  // missing, and that is no error.
  std::filesystem::create_directories(folder);
  EXPECT_FALSE(work.LoadText(error, folder));
  EXPECT_EQ(error, "unreadable file");
}

TEST_F(SaveContainerTest, ADeveloperCanSwitchToReadableFiles) {
  const std::string file = work.GetFilePath("");
  work._debugNotEncrypt = true;
  ASSERT_TRUE(work.SaveText(R"({"LV":12,"name":"a,b"})", file));
  // The comma inside "a,b" must not be taken for a separator when the line breaks are put in.
  EXPECT_EQ(engine::readFile(file), "{\n\t\"LV\": 12,\n\t\"name\": \"a,b\"\n}");
  EXPECT_EQ(work.LoadText(error, file), engine::readFile(file));
}

TEST_F(SaveContainerTest, OtherKeysReadNothing) {
  ASSERT_TRUE(work.SaveText("a record", work.GetFilePath("")));
  SaveKeys::use(testKeys("other"));
  EXPECT_FALSE(Work().LoadText(error, work.GetFilePath("")));
  EXPECT_EQ(error, "hmm");
}

TEST_F(SaveContainerTest, RemovesAFileAFolderOrNothing) {
  work.Remove();
  // `work.dat` becomes a folder here, so removing it has to take its contents along.
  ASSERT_TRUE(work.SaveText("a record", work.GetFilePath("") + "/sub/file"));
  work.Remove();
  EXPECT_THAT(filesIn(Common::GetSaveDataPath("")), testing::IsEmpty());
  EXPECT_THAT(failures, testing::IsEmpty());
}

TEST_F(SaveContainerTest, AnInterruptedSaveLeavesTheOldRecord) {
  const std::string file = work.GetFilePath("");
  ASSERT_TRUE(work.SaveText("old", file));
  // Each round kills the save one operation later, until it runs to its end and the loop stops.
  // Leftovers of earlier rounds stay in the folder and must not disturb the next one.
  for (int at = 0; runKilledAt(at, [&] { work.SaveText("new", file); }); ++at)
    ASSERT_EQ(work.LoadText(error, file), "old") << "killed before operation " << at << " " << error;
  EXPECT_EQ(work.LoadText(error, file), "new");
  EXPECT_THAT(filesIn(Common::GetSaveDataPath("")),
              testing::Each(testing::AnyOf("work.dat", testing::EndsWith(engine::unfinishedSuffix))));
}

TEST_F(SaveContainerTest, AFullDiskLosesNothingAndIsReported) {
  ASSERT_TRUE(work.SaveText("old", work.GetFilePath("")));
  {
    // Lives in a block of its own so that the disk has room again before the load.
    const FullDisk full;
    EXPECT_FALSE(work.SaveText("new", work.GetFilePath("")));
  }
  EXPECT_EQ(work.LoadText(error, work.GetFilePath("")), "old");
  EXPECT_THAT(failures, testing::ElementsAre(testing::HasSubstr("work.dat")));
}
