/*
 * Stores a login in login.dat and checks what Credentials::load makes of missing, damaged and
 * unwritable files. A damaged login is restored from the account that AccountSaveWork saved, and a
 * missing one is not. When the disk refuses a login, it is held in memory and written by a later
 * load or by storeAgain. A file that gets replaced or cannot be read is kept under a name with the
 * day in it.
 */
#include "data/persist/AccountSaveWork.h"
#include "data/persist/Credentials.h"
#include "tests/data/persist/fixture.h"

#include <fstream>

namespace {

class CredentialsTest : public PersistTest {
 protected:
  const std::string login = Common::GetSaveDataPath("login.dat");
  const std::string account = Common::GetSaveDataPath("accountN.dat");

  static void damage(const std::string& file) {
    // Half a file still exists but can no longer be opened as a login, unlike one that is missing.
    // writeFile reports a failure as true, hence ASSERT_FALSE.
    const std::string whole = engine::readFile(file).value();
    ASSERT_FALSE(engine::writeFile(file, whole.substr(0, whole.size() / 2)));
  }
};

}  // namespace

TEST_F(CredentialsTest, ADamagedLoginIsRestoredFromTheSavedAccount) {
  EXPECT_EQ(Credentials::load().loginName, "");
  AccountSaveWork().Save({.UID = 1, .loginName = "player", .password = "password"});
  EXPECT_EQ(Credentials::load().loginName, "") << "the player has removed the login";
  ASSERT_TRUE((Credentials{"player", "password"}.store()));
  for (const char* content : {"", "short", "a text of 32 letters, no more 123"}) {
    ASSERT_FALSE(engine::writeFile(login, content));
    EXPECT_EQ(Credentials::load().password, "password") << content;
    // With the account out of the way, the password can no longer be restored from it, so the load
    // before must have repaired the login. The account is put back for the next content.
    std::filesystem::rename(account, account + "2");
    EXPECT_EQ(Credentials::load().password, "password") << "it was not kept";
    std::filesystem::rename(account + "2", account);
  }
}

TEST_F(CredentialsTest, WithoutRoomOnTheDiskTheLoginLastsForThisRunAndIsKeptOnceThereIsSome) {
  std::filesystem::remove_all(folder);
  // A plain file with the folder's name makes every attempt to write below it fail.
  std::ofstream(folder) << "in the way";
  EXPECT_FALSE((Credentials{"player", "password"}.store()));
  EXPECT_EQ(Credentials::load().password, "password");
  std::filesystem::remove(folder);
  // This load also writes the login that was held back, as the next line shows.
  EXPECT_EQ(Credentials::load().password, "password");
  EXPECT_TRUE(std::filesystem::exists(login));
}

// The keys of a new device had no room either. The next start would make others, and read nothing.
TEST_F(CredentialsTest, OnceThereIsRoomTheLoginIsKeptWithTheKeysThatOpenIt) {
  const std::string keys = folder + "/config/save-keys.json";
  std::filesystem::remove_all(folder);
  std::ofstream(folder) << "in the way";
  {
    const engine::Engine run{CONTENT_DIR};
    SaveKeys::use(SaveKeys::load(keys));
    EXPECT_FALSE((Credentials{"player", "password"}.store()));
    std::filesystem::remove(folder);
    // The folder's place is free again, so what failed before can now be written.
    Credentials::storeAgain();
  }
  // Reads the keys from their file, as the next start does, instead of going on with those in
  // memory.
  SaveKeys::use(SaveKeys::load(keys));
  EXPECT_EQ(Credentials::load().password, "password");
}

TEST_F(CredentialsTest, ALoginThatIsReplacedInManyAttemptsLeavesOneCopy) {
  ASSERT_TRUE((Credentials{"player", "password"}.store()));
  const std::string kept = engine::readFile(login).value();
  const std::string copy = login + ".replaced-" + today;
  ASSERT_FALSE(engine::writeFile(copy, kept));  // by an attempt that found no more room
  ASSERT_TRUE((Credentials{"another", "one"}.store()));
  // A copy with the same content was there already, so replacing the login must not add a second
  // one.
  EXPECT_FALSE(std::filesystem::exists(copy + "-again"));
  EXPECT_EQ(engine::readFile(copy), kept);
}

TEST_F(CredentialsTest, ALoginThatNothingRestoresIsKeptUnderAnotherName) {
  AccountSaveWork().Save({.loginName = "player", .password = "password"});
  ASSERT_TRUE((Credentials{"player", "password"}.store()));
  damage(login);
  damage(account);
  // Read before the load, which moves the file to its other name. The bytes there must be the
  // damaged ones, unchanged.
  const auto damaged = engine::readFile(login);
  EXPECT_EQ(Credentials::load().loginName, "");
  EXPECT_FALSE(std::filesystem::exists(login));
  EXPECT_EQ(engine::readFile(login + ".unreadable-" + today), damaged);
  EXPECT_THAT(failures, testing::ElementsAre(testing::HasSubstr("login.dat")));
}
