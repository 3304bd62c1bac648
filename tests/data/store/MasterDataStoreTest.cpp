/*
 * Pushes master data into the store and reads it back through getters, events and defaults. Tables
 * are handed out as views that follow later pushes. Global variables need a second step: until
 * OnRequestDataReply(0) has been called, their getters answer with the caller's default even if
 * the row is held.
 */
#include "tests/data/store/StoreTest.h"
#include "wire/master/DSStuff.h"
#include "wire/master/pilots.h"
#include "wire/master/stories.h"

namespace {

using MasterDataStoreTest = StoreTest;

TEST_F(MasterDataStoreTest, AnotherBundleVersionIsAnnouncedBeforeItIsHeld) {
  std::vector<int32_t> held;
  store->UpdateStuffData(make<DSStuff>({.assetBundleVersion = 1}));
  // Registered once version 1 is in place. The change to 2 is told while 1 is still held, and the
  // repeated 2 raises nothing, hence the single 1.
  DataManager::updateAssetBundleEvent.add(this,
                                          [&] { held.push_back(store->getStuff()->assetBundleVersion); });
  store->UpdateStuffData(make<DSStuff>({.assetBundleVersion = 2}));
  store->UpdateStuffData(make<DSStuff>({.assetBundleVersion = 2}));
  EXPECT_THAT(held, ElementsAre(1));
  EXPECT_EQ(store->getStuff()->assetBundleVersion, 2);
}

TEST_F(MasterDataStoreTest, TablesReadAsEmptyUntilThereAreAnyAndAreLiveFromThenOn) {
  EXPECT_TRUE(store->GetPilotDataList().empty());
  EXPECT_EQ(store->lastUpdateTime(), 0);
  store->UpdateStuffData(make<DSStuff>({.updateTime = 5}));
  auto pilots = store->GetPilotDataList();
  store->UpdateStuffData(make<DSStuff>({.PilotDSDataList = {make<PilotDSData>({.ID = 3})}}));
  EXPECT_EQ(pilots.size(), 1u);
  EXPECT_EQ(store->lastUpdateTime(), 0);  // nobody has asked for what changed before
  // The view must keep its rows alive by itself, since the store's object is gone when it is next
  // read.
  store->object().destroyNow();
  EXPECT_EQ(pilots.first(&PilotDSData::ID, 3)->ID, 3);
}

TEST_F(MasterDataStoreTest, ATableIsFoundByTheNameOfItsField) {
  store->UpdateStuffData(make<DSStuff>({.PilotDSDataList = {make<PilotDSData>()}}));
  EXPECT_EQ(store->GetDSListReflectivly<PilotDSData>("PilotDSDataList").size(), 1u);
  // An unknown name still yields a table that tests true, while a field of another type yields
  // none. A true result therefore doesn't prove that the field exists.
  EXPECT_TRUE(store->GetDSListReflectivly<PilotDSData>("noSuchField"));
  EXPECT_FALSE(store->GetDSListReflectivly<PilotDSData>("storyList"));
  EXPECT_FALSE(store->GetDSListReflectivly<PilotDSData>("updateTime"));
}

TEST_F(MasterDataStoreTest, DefaultsApplyUntilTheFirstPatchHasBeenAnswered) {
  store->UpdateStuffData(
      make<DSStuff>({.globalVarList = {make<GVariable>({.varType = "BattleMaxTurn", .value = 30})}}));
  EXPECT_EQ(store->getGvarIntDef("BattleMaxTurn", 999), 999);
  store->OnRequestDataReply(0);
  EXPECT_EQ(store->getGvarIntDef("BattleMaxTurn", 999), 30);
  EXPECT_EQ(store->getGvarIntDef("battleMaxTurn", 999), 999);
  EXPECT_TRUE(store->getGvarStringDef("BattleMaxTurn", "x").isNull());  // the row has no text
  EXPECT_EQ(store->getGvarStringDef("TitlePicture", "x"), "x");
  // Brings the defaults back although the row with 30 has not been removed.
  store->setOffDataPatched();
  EXPECT_EQ(store->getGvarIntDef("BattleMaxTurn", 999), 999);
}

TEST_F(MasterDataStoreTest, AStoryIsHeldWithAndWithoutMasterData) {
  follow(DataManager::StoryDataUpdateEvent, "story");
  // A null story raises the event but creates no master data; with the two pushes of story 7 that
  // makes three.
  store->UpdateStoryData(nullptr);
  EXPECT_FALSE(store->getStuff());
  store->UpdateStoryData(make<StoryDS>({.ID = 7, .StoryDetail = "a"}));
  store->UpdateStoryData(make<StoryDS>({.ID = 7, .StoryDetail = "b"}));
  EXPECT_THAT(valuesOf(store->GetStroyDSList(), &StoryDS::StoryDetail), ElementsAre("b"));
  EXPECT_EQ(raised.size(), 3u);
  DataManager::ClearStoryDataUpdateEvent();
  store->UpdateStoryData(nullptr);
  EXPECT_EQ(raised.size(), 3u);
}

}  // namespace
