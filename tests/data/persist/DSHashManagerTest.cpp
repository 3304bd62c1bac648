#include "data/persist/DSHashManager.h"
#include "engine/core/Engine.h"
#include "tests/data/persist/fixture.h"

TEST_F(PersistTest, HashesPushedDuringALoadJoinTheSavedOnes) {
  engine::Engine engine(CONTENT_DIR);
  const auto frames = [&] {
    for (int i = 0; i < 10; ++i) engine.step(0.02f);
  };
  const auto push = [](const char* key) {
    const Ptr<DSHash> row = make<DSHash>({.KeyJson = key, .FieldNameInStuff = "T", .Hash = "1"});
    DSHashManager::Instance()->UpdateByHashList(make<DSHashList>({.addList = {row}}));
  };
  push("a");
  frames();
  DSHashManager::UnInstatce();  // the next start of the client

  DSHashManager::Instance()->LoadData();
  engine.step(0.02f);
  engine.step(0.02f);
  push("b");
  frames();
  ServerPages<DSHashList> pages("DSHash");
  const auto saved = pages->getAllDataBlock([](const std::string& key) { return key; });
  ASSERT_EQ(saved.size(), 1u);
  EXPECT_EQ(saved.begin()->second->addList.size(), 2u);
}
