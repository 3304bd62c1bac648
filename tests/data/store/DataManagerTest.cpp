#include "tests/data/store/StoreTest.h"

namespace {

using DataManagerTest = StoreTest;

TEST_F(DataManagerTest, aLogoutLeavesAnEmptyStoreAndTheSubscribers) {
  logIn();
  follow(DataManager::AccountDataUdatedEvent, "account");
  store->object().destroyNow();
  EXPECT_FALSE(store);

  store = DataManager::instance();
  EXPECT_EQ(store, DataManager::instance());
  EXPECT_EQ(store->accountData(), nullptr);
  logIn();
  EXPECT_THAT(raised, ElementsAre("account"));
}

TEST_F(DataManagerTest, aSecondStoreInASceneGoesAndTheFirstStays) {
  auto second = Object::make("second");
  second->add<DataManager>();
  engine.step(0.1f);
  EXPECT_FALSE(second);
  EXPECT_EQ(store, DataManager::instance());
}

}  // namespace
