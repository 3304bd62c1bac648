/*
 * Tests the component that keeps one unique key in two places, a file and the keychain, and
 * restores each from the other. Every `Run` stands for one start of the client, and between runs
 * the tests delete or damage one of the places or swap the save keys. They check which place is
 * believed, and that nothing doubtful is copied to the other.
 */
#include "data/persist/Keychain.h"
#include "data/persist/UniqueDataWork.h"
#include "engine/core/Engine.h"
#include "tests/data/persist/fixture.h"

namespace fs = std::filesystem;

namespace {

class UniqueDataWorkTest : public PersistTest {
 protected:
  const std::string file = Keychain::folder() + "/unique.dat";
  const std::string keychain = Keychain::folder() + "/keychain";

  // A start of the client with a scene that carries the component.
  struct Run {
    // Declared before the component because that needs a running engine. A temporary `Run()` lasts
    // until the end of its statement, so each one is a whole start and end.
    engine::Engine engine{CONTENT_DIR};
    Ref<UniqueDataWork> work = Object::make("Unique")->add<UniqueDataWork>();
  };
};

}  // namespace

TEST_F(UniqueDataWorkTest, TheKeyIsRestoredFromEitherPlace) {
  EXPECT_EQ(Run().work->GetUnique(), "");
  {
    Run run;
    run.work->SaveUnique("first");
    // A key that exists is kept: this call changes nothing, and replacing takes
    // `StrongSaveUnique`.
    run.work->SaveUnique("second");
    EXPECT_EQ(run.work->GetUnique(), "first");
  }
  fs::remove_all(keychain);
  EXPECT_EQ(Run().work->GetUnique(), "first");
  // The run before read the file and must have refilled the keychain, for that is the one source
  // left now.
  fs::remove(file);
  EXPECT_EQ(Run().work->GetUnique(), "first");
  EXPECT_TRUE(fs::exists(file));
  EXPECT_THAT(log.all, testing::Not(testing::Contains(testing::HasSubstr("first"))));

  Run().work->StrongSaveUnique("third");
  EXPECT_EQ(Run().work->GetUnique(), "third");
  Run().work->_RemoveAppUnique();
  EXPECT_EQ(Run().work->GetUnique(), "");
}

TEST_F(UniqueDataWorkTest, AFileOfAnotherKeyIsNoKeyAndIsNotPassedOn) {
  Run().work->SaveUnique("the key");
  fs::remove_all(keychain);
  // 300 keys make about one such accident likely (300 / 256 is 1.2), so a sound end alone must not
  // pass for a key.
  for (int i = 0; i < 300; ++i) {  // one wrong key in 256 gives a sound end
    SaveKeys::use(testKeys(std::to_string(i)));
    ASSERT_EQ(Run().work->GetUnique(), "") << i;
  }
  EXPECT_FALSE(fs::exists(keychain));
}

// Earlier clients did not encrypt their items; but what looks like one of those may be damage.
TEST_F(UniqueDataWorkTest, AReadableItemCountsOnlyWithoutTheFile) {
  Run().work->SaveUnique("the key");
  const std::string item = keychain + "/" + filesIn(keychain).at(0);
  ASSERT_FALSE(engine::writeFile(item, "damage"));
  EXPECT_EQ(Run().work->GetUnique(), "the key");
  ASSERT_FALSE(engine::writeFile(item, "an earlier key"));
  ASSERT_FALSE(engine::writeFile(file, "damage"));
  // The first start accepts the readable item and encrypts it; the second has to read it in that
  // form.
  for (int start = 0; start < 2; ++start) EXPECT_EQ(Run().work->GetUnique(), "an earlier key");
  EXPECT_NE(engine::readFile(item), "an earlier key") << "it is encrypted now";
  fs::remove(item);
  EXPECT_EQ(Run().work->GetUnique(), "an earlier key") << "the file holds it, too";
}

TEST_F(UniqueDataWorkTest, ThereIsOneOnly) {
  Run run;
  const Ref<Object> second = Object::make("Second");
  second->add<UniqueDataWork>();
  run.engine.step(0.02f);
  EXPECT_FALSE(second);
  EXPECT_EQ(UniqueDataWork::Instance(), run.work);
}
