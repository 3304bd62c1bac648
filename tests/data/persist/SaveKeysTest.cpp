#include "data/persist/SaveWorkBase.h"
#include "data/persist/SecretFile.h"
#include "tests/data/persist/fixture.h"

namespace fs = std::filesystem;

TEST_F(PersistTest, KeysAreMadeOnceForTheirOwnerAlone) {
  const std::string file = folder + "/config/save-keys.json";
  const SaveKeys made = SaveKeys::load(file);
  EXPECT_THAT(made.DATA_PRE_CRYPT_KEY, testing::MatchesRegex("[A-Z0-9]{20}"));
  EXPECT_THAT(made.SAVE_DATA_CRYPT_KEY, testing::MatchesRegex("[0-9a-f]{40}"));
  EXPECT_EQ(made.TABLE_NAME_PAD.size(), 50u);
  EXPECT_EQ(fs::status(file).permissions(), fs::perms::owner_read | fs::perms::owner_write);
  EXPECT_EQ(SaveKeys::load(file).SAVE_DATA_CRYPT_KEY, made.SAVE_DATA_CRYPT_KEY);
  EXPECT_NE(SaveKeys::load(file + "2").SAVE_DATA_CRYPT_KEY, made.SAVE_DATA_CRYPT_KEY);

  // Texts of one's own are kept and the missing ones added; a broken file is not written over.
  ASSERT_FALSE(engine::writeFile(file, R"({"DATA_PRE_CRYPT_KEY": "my own"})"));
  EXPECT_EQ(SaveKeys::load(file).DATA_PRE_CRYPT_KEY, "my own");
  EXPECT_EQ(SaveKeys::load(file).TABLE_NAME_PAD, SaveKeys::load(file).TABLE_NAME_PAD);
  for (const char* broken : {"{broken", R"({"TABLE_NAME_PAD": 5})"}) {
    ASSERT_FALSE(engine::writeFile(file, broken));
    EXPECT_EQ(SaveKeys::load(file).SAVE_DATA_CRYPT_KEY.size(), 40u);
    EXPECT_EQ(engine::readFile(file), broken);
  }
  EXPECT_EQ(failures.size(), 2u);
}

// What the file's own keys would still open must outlast a run in which it cannot be read.
TEST_F(PersistTest, WithoutItsKeysNothingIsWrittenOverTheSaves) {
  const SecretFile secret(folder + "/secret.dat", "key");
  ASSERT_FALSE(secret.write("kept"));
  struct : SaveWorkBase {
    using SaveWorkBase::SaveText;
    std::string GetFilePath(const std::string&) const override { return {}; }
  } work;
  ASSERT_TRUE(work.SaveText("{}", folder + "/save.dat"));
  const auto saved = engine::readFile(folder + "/save.dat");

  ASSERT_FALSE(engine::writeFile(folder + "/save-keys.json", "{broken"));
  SaveKeys::use(SaveKeys::load(folder + "/save-keys.json"));
  EXPECT_TRUE(secret.write("lost"));
  EXPECT_FALSE(work.SaveText("[]", folder + "/save.dat"));
  EXPECT_EQ(secret.read(), "kept");
  EXPECT_EQ(engine::readFile(folder + "/save.dat"), saved);
}
