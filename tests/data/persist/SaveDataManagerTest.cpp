/*
 * Exercises the save manager's account and settings files, and the serializer that keeps records
 * in readable files. A restart is played by letting one engine go out of scope and building
 * another over the same folder. The serializer tests write with one object and read with a second
 * one, so nothing can pass through memory.
 */
#include "data/persist/FileSerializer.h"
#include "data/persist/LocalUserData.h"
#include "data/persist/SaveDataManager.h"
#include "engine/core/Engine.h"
#include "tests/data/persist/fixture.h"
#include "wire/master/hashes.h"
#include "wire/player/account.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

TEST_F(PersistTest, AccountAndSettingsSurviveARestartAndNothingReadableIsKept) {
  {
    // Engine and manager end with this block, so what is loaded below can come from the files
    // alone.
    const engine::Engine engine(CONTENT_DIR);
    const Ref<SaveDataManager> saves = SaveDataManager::instance();
    EXPECT_FALSE(saves->AccountLoad());
    EXPECT_FALSE(saves->LocalLoad());
    // The UID is 2^53 + 1, which a double cannot hold: a detour through one would give
    // 9007199254740992.
    saves->AccountSave(
        make<AccountData>({.UID = 9007199254740993, .loginName = "device-1", .password = "secret"}));
    saves->LocalSave(make<LocalUserData>({.seVolume = 0.2f}));
  }
  // The file names found below carry no server number, so both records must load again under the
  // changed one. The variable is global and is set back at the end for the tests that follow.
  Common::serverID += 1;  // another server, the same device
  const engine::Engine engine(CONTENT_DIR);
  const Ref<SaveDataManager> saves = SaveDataManager::instance();
  const Ptr<AccountData> account = saves->AccountLoad();
  EXPECT_EQ(account->UID, 9007199254740993);
  EXPECT_EQ(account->password, "secret");
  const Ptr<LocalUserData> settings = saves->LocalLoad();
  // Only `seVolume` was set before saving; the 0.5 of the other two is their default.
  EXPECT_THAT((std::array{settings->bgmVolume, settings->seVolume, settings->cvVolume}),
              ElementsAre(0.5f, 0.2f, 0.5f));

  EXPECT_THAT(filesIn(Common::GetSaveDataPath("")), ElementsAre("accountN.dat", "local.dat"));
  EXPECT_THAT(*engine::readFile(Common::GetSaveDataPath("accountN.dat")), Not(HasSubstr("secret")));
  EXPECT_THAT(log.all, Not(testing::Contains(HasSubstr("secret"))));
  saves->AccountRemove();
  EXPECT_FALSE(saves->AccountLoad());
  Common::serverID -= 1;
}

TEST_F(PersistTest, ASecondSaveManagerGivesWay) {
  engine::Engine engine(CONTENT_DIR);
  const Ref<SaveDataManager> first = SaveDataManager::instance();
  const Ref<Object> second = Object::make("Second");
  second->add<SaveDataManager>();
  engine.step(0.02f);
  // The reference turns false once its object is destroyed, so the whole second object goes within
  // one frame and the first manager stays the instance.
  EXPECT_FALSE(second);
  EXPECT_EQ(SaveDataManager::instance(), first);
}

TEST_F(PersistTest, AReadableFileKeepsARecord) {
  const std::string file = folder + "/hashes.xml", key = "{\"ID\": 7}";
  FileSerializer<DSHashList> hashes(file);
  // Quotes, an empty text, a control character and a byte that is not valid UTF-8 all have to come
  // back unchanged, as does a row left at its defaults.
  hashes.obj = {.addList = {make<DSHash>({key, "", "\x01\xff"}), make<DSHash>()}, .replaceAera = 1};
  hashes.Serialize();
  FileSerializer<DSHashList> later(file);
  ASSERT_TRUE(later.Deserialize());
  EXPECT_EQ(engine::toJson(later.obj), engine::toJson(hashes.obj));
}

TEST_F(PersistTest, AReadableFileKeepsItsObject) {
  FileSerializer<std::vector<int32_t>> ids(folder + "/notification.dat");
  ids.obj = {3, -1};
  // There is no file yet: the failed read must leave `obj` as it was.
  EXPECT_FALSE(ids.Deserialize());
  EXPECT_THAT(ids.obj, ElementsAre(3, -1));
  ids.Serialize();
  FileSerializer<std::vector<int32_t>> later(folder + "/notification.dat");
  EXPECT_TRUE(later.Deserialize());
  EXPECT_THAT(later.obj, ElementsAre(3, -1));
  EXPECT_TRUE(later.DeleteFile());
  EXPECT_FALSE(later.Deserialize());
  later.Filename += "/below a file";
  // Puts back the file that `DeleteFile` removed. The new name of `later` lies below it, and a
  // regular file cannot serve as a folder, so the write has to throw.
  ids.Serialize();
  EXPECT_THROW(later.Serialize(), std::system_error);
}
