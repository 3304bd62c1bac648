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
    run.work->SaveUnique("second");
    EXPECT_EQ(run.work->GetUnique(), "first");
  }
  fs::remove_all(keychain);
  EXPECT_EQ(Run().work->GetUnique(), "first");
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
  for (int i = 0; i < 300; ++i) {  // one wrong key in 256 gives a sound end
    SaveKeys::use(testKeys(std::to_string(i)));
    ASSERT_EQ(Run().work->GetUnique(), "") << i;
  }
  EXPECT_FALSE(fs::exists(keychain));
}

TEST_F(UniqueDataWorkTest, AnItemOfAnEarlierClientIsReadableText) {
  ASSERT_FALSE(engine::writeFile(keychain + "/group_service_account.dat", "the key"));
  EXPECT_EQ(Keychain::GetItem("group", "service", "account"), "the key");
  EXPECT_EQ(Keychain::ItemAdd("group", "service", "account", "another"), 0);
  EXPECT_EQ(Keychain::GetItem("group", "service", "account"), "another");
}

TEST_F(UniqueDataWorkTest, ThereIsOneOnly) {
  Run run;
  const Ref<Object> second = Object::make("Second");
  second->add<UniqueDataWork>();
  run.engine.step(0.02f);
  EXPECT_FALSE(second);
  EXPECT_EQ(UniqueDataWork::Instance(), run.work);
}
