/*
 * Follows the keys that protect the saves from their making to their loss. `SaveKeys::load` reads
 * or creates a key file and `SaveKeys::use` makes the result current; credentials, keychain items,
 * pages and saves written before are then read under the new state. The tests break, move or
 * restore the key file between these calls, and check that data which no longer opens is set aside
 * or left alone, so that it can be recovered once the keys are back.
 */
#include "data/persist/Credentials.h"
#include "data/persist/Keychain.h"
#include "data/persist/PageFolder.h"
#include "data/persist/SaveWorkBase.h"
#include "data/persist/SecretFile.h"
#include "engine/system/folders.h"
#include "tests/data/persist/fixture.h"

#include <thread>

namespace fs = std::filesystem;

TEST_F(PersistTest, KeysAreMadeOnceForTheirOwnerAlone) {
  const std::string file = folder + "/config/save-keys.json";
  const SaveKeys made = SaveKeys::load(file);
  EXPECT_THAT(made.DATA_PRE_CRYPT_KEY, testing::MatchesRegex("[A-Z0-9]{20}"));
  EXPECT_THAT(made.SAVE_DATA_CRYPT_KEY, testing::MatchesRegex("[0-9a-f]{40}"));
  EXPECT_EQ(made.TABLE_NAME_PAD.size(), 50u);
  EXPECT_EQ(fs::status(file).permissions(), fs::perms::owner_read | fs::perms::owner_write);
  EXPECT_EQ(SaveKeys::load(file).SAVE_DATA_CRYPT_KEY, made.SAVE_DATA_CRYPT_KEY);
  // A second file gets keys of its own, so they are random and not derived from the machine or the
  // user.
  EXPECT_NE(SaveKeys::load(file + "2").SAVE_DATA_CRYPT_KEY, made.SAVE_DATA_CRYPT_KEY);

  // Texts of one's own are kept and the missing ones added.
  ASSERT_FALSE(engine::writeFile(file, R"({"DATA_PRE_CRYPT_KEY": "my own"})"));
  EXPECT_EQ(SaveKeys::load(file).DATA_PRE_CRYPT_KEY, "my own");
  // The pad was missing from the file. Two loads agree only if the first one wrote down what it
  // made up.
  EXPECT_EQ(SaveKeys::load(file).TABLE_NAME_PAD, SaveKeys::load(file).TABLE_NAME_PAD);
  EXPECT_THAT(failures, testing::IsEmpty());
}

TEST_F(PersistTest, ClientsThatStartForTheFirstTimeAtOnceShareTheirKeys) {
  // Whether the threads collide is a matter of timing, so it is tried with 20 fresh files.
  for (int round = 0; round < 20; ++round) {
    const std::string file = folder + "/config/keys-" + std::to_string(round);
    // Sized before the threads start: each writes to its own element, and the vector must not move
    // them meanwhile.
    std::vector<std::string> made(4);
    std::vector<std::thread> clients;
    for (std::string& key : made)
      clients.emplace_back([&] { key = SaveKeys::load(file).SAVE_DATA_CRYPT_KEY; });
    for (std::thread& client : clients) client.join();
    EXPECT_THAT(made, testing::Each(SaveKeys::load(file).SAVE_DATA_CRYPT_KEY));
  }
}

TEST_F(PersistTest, KeysThatCannotBeReadAreSetAsideOnceWithAllThatTheyOpen) {
  const std::string file = folder + "/config/save-keys.json";
  SaveKeys::use(SaveKeys::load(file));
  ASSERT_TRUE((Credentials{"a player", "password"}.store()));
  ASSERT_EQ(Keychain::ItemAdd("group", "service", "account", "the device"), 0);
  const std::string sound = *engine::readFile(file);
  // The first text is no JSON at all; the second is, but holds a number where a text belongs.
  for (const char* broken : {"{broken", R"({"TABLE_NAME_PAD": 5})"}) {
    ASSERT_FALSE(engine::writeFile(file, broken));
    SaveKeys::use(SaveKeys::load(file));
    EXPECT_EQ(Credentials::load().loginName, "");
    ASSERT_TRUE((Credentials{"another", "password"}.store()));
    // Loads again without breaking the file: the keys made after the damage must have been stored,
    // and the saves written with them must not be set aside once more.
    SaveKeys::use(SaveKeys::load(file));
    EXPECT_EQ(Credentials::load().loginName, "another") << "every start makes another account";
  }

  const std::string day = ".unreadable-" + engine::localNow().toText("yyyy'-'MM'-'dd");
  // Two breakdowns happened on one day, yet the plain dated name must still hold what the first
  // one set aside, since "a player" is expected below. The folders made since then are removed
  // first, as a rename cannot replace a folder that has contents.
  for (const std::string& place : {engine::dataFolder(), Keychain::folder(), file}) {
    fs::remove_all(place);
    fs::rename(place + day, place);
  }
  ASSERT_FALSE(engine::writeFile(file, sound));  // repaired
  SaveKeys::use(SaveKeys::load(file));
  EXPECT_EQ(Credentials::load().loginName, "a player");
  EXPECT_EQ(Keychain::GetItem("group", "service", "account"), "the device");
}

TEST_F(PersistTest, SavesWhoseKeysAreGoneAreSetAsideUntilTheseComeBack) {
  const std::string file = folder + "/config/save-keys.json";
  SaveKeys::use(SaveKeys::load(file));
  ASSERT_TRUE((Credentials{"a player", "password"}.store()));
  PageFolder(engine::dataFolder() + "/pages", -1).write("page", "{}");

  // Moves the keys away while the saves stay, so the next load has to make new keys that open none
  // of them.
  fs::rename(file, file + "2");
  SaveKeys::use(SaveKeys::load(file));
  EXPECT_EQ(Credentials::load().loginName, "");
  EXPECT_FALSE(PageFolder(engine::dataFolder() + "/pages", -1).read("page"));
  // One failure in all: the first load of this test found no key file either, but there were no
  // saves to set aside, and that is not reported.
  EXPECT_THAT(failures, testing::ElementsAre(testing::HasSubstr("cindergate.unreadable-" + today)));

  fs::rename(file + "2", file);
  fs::remove_all(engine::dataFolder());
  fs::rename(engine::dataFolder() + ".unreadable-" + today, engine::dataFolder());
  SaveKeys::use(SaveKeys::load(file));
  EXPECT_EQ(Credentials::load().loginName, "a player");
  EXPECT_EQ(PageFolder(engine::dataFolder() + "/pages", -1).read("page"), "{}");
}

// What the file's own keys would still open must outlast a run in which it can neither be read nor moved.
TEST_F(PersistTest, WithMadeUpKeysNoSaveIsReplacedOrRemoved) {
  const SecretFile secret(folder + "/secret.dat", "key");
  ASSERT_FALSE(secret.write("kept"));
  // `SaveText` is given its path directly, so `GetFilePath` has nothing to tell.
  struct : SaveWorkBase {
    using SaveWorkBase::SaveText;
    std::string GetFilePath(const std::string&) const override { return {}; }
  } work;
  ASSERT_TRUE(work.SaveText("{}", folder + "/save.dat"));
  const auto saved = engine::readFile(folder + "/save.dat");
  PageFolder(folder + "/pages", -1).write("page", "{}");

  SaveKeys madeUp = testKeys("other");
  // Marks keys that exist in memory for this run alone. Anything written with them could not be
  // opened later, so writing over a file must fail.
  madeUp.areMadeUp = true;
  SaveKeys::use(madeUp);
  // True is an error here. The read below still gives "kept", so the refusal concerns writing and
  // not reading.
  EXPECT_TRUE(secret.write("lost"));
  EXPECT_FALSE(work.SaveText("[]", folder + "/save.dat"));
  EXPECT_FALSE(PageFolder(folder + "/pages", -1).read("page"));
  EXPECT_EQ(secret.read(), "kept");
  EXPECT_EQ(engine::readFile(folder + "/save.dat"), saved);
  SaveKeys::use(testKeys());
  // The page did not open under the made-up keys, but it must have been left on the disk for the
  // real ones.
  EXPECT_EQ(PageFolder(folder + "/pages", -1).read("page"), "{}");
}
