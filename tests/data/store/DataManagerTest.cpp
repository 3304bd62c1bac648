/*
 * Takes the store through logins, restarts and loads of master data, and checks what is still
 * there afterwards. Loading and saving go on over engine frames, so the tests step the engine and
 * count on callbacks to tell when something is done. Most cases guard one rule: lastUpdateTime()
 * may only move on with changes that are really in the saved tables, since the server's next
 * changes build on it. The usual order is to load the tables, ask for a patch, then merge what
 * arrives; several tests break that order on purpose.
 */
#include "core/async/GroupedLinkCallbackTrigger.h"
#include "data/persist/LocalUserData.h"
#include "data/persist/PageFilleSaver.h"
#include "data/persist/SaveDataManager.h"
#include "net/NetworkManager.h"
#include "tests/data/store/StoreTest.h"
#include "wire/battle/raids.h"
#include "wire/master/DSStuff.h"
#include "wire/master/parts.h"
#include "wire/master/pilots.h"
#include "wire/master/stories.h"

namespace {

class DataManagerTest : public StoreTest {
 protected:
  // Tables saved by an earlier test must not be loaded in this one.
  DataManagerTest() { SaveDataManager::instance()->StuffRemove(); }

  void frames(int count) {
    for (int i = 0; i < count; ++i) engine.step(0.02f);
  }
  // Whatever was only in memory is lost here; the new store knows no more than what was saved.
  // `store` must be fetched again, as the old reference is dead.
  void restart() {
    store->object().destroyNow();
    store = DataManager::instance();
    frames(1);
  }
  void loadStuff() {
    bool loaded = false;
    store->LoadStuffData()->SetCB([&] { loaded = true; });
    // Gives up after 200 frames, so a load that never answers fails the test instead of hanging
    // it.
    for (int i = 0; i < 200 && !loaded; ++i) frames(1);
    ASSERT_TRUE(loaded);
  }
  // As after a login: from now on the server says what changes.
  void followServer() {
    loadStuff();
    store->PatchData();
  }
  static Ptr<WeaponDSData> weapon(int32_t id) { return make<WeaponDSData>({.ID = id}); }
  std::vector<int32_t> weapons() { return valuesOf(store->GetWeaponDataList(), &WeaponDSData::ID); }
};

TEST_F(DataManagerTest, ALogoutLeavesAnEmptyStoreAndTheSubscribers) {
  logIn();
  follow(DataManager::AccountDataUdatedEvent, "account");
  // Subscribers belong to the static events and not to the store, so they outlive it. The first
  // login came before follow(), so the single "account" below is from the second.
  store->object().destroyNow();
  EXPECT_FALSE(store);

  store = DataManager::instance();
  EXPECT_EQ(store, DataManager::instance());
  EXPECT_EQ(store->accountData(), nullptr);
  logIn();
  EXPECT_THAT(raised, ElementsAre("account"));
}

TEST_F(DataManagerTest, ASecondStoreInASceneGoesAndTheFirstStays) {
  auto second = Object::make("second");
  second->add<DataManager>();
  // The newcomer is given a frame to find that there is a store already; its whole object goes,
  // not just the component.
  engine.step(0.1f);
  EXPECT_FALSE(second);
  EXPECT_EQ(store, DataManager::instance());
}

TEST_F(DataManagerTest, TheNextStartKnowsTheAccountAndTheVolumes) {
  logIn();
  store->GetLocalUserData()->SetSEVolume(0.25f);
  restart();
  ASSERT_TRUE(store->accountData());
  EXPECT_EQ(store->accountData()->UID, ownUID);
  EXPECT_EQ(store->GetLocalUserData()->seVolume, 0.25f);

  store->ResetLocalData();
  EXPECT_EQ(store->GetLocalUserData()->seVolume, 0.25f);  // heard until the next start
  // Unlike the volumes, the account is gone at once and not only after a restart.
  store->ResetAccountData();
  EXPECT_FALSE(store->accountData());
  restart();
  EXPECT_FALSE(store->accountData());
  // The volume is back at its default.
  EXPECT_EQ(store->GetLocalUserData()->seVolume, 0.5f);
}

// The second merge must not make the first one's tables look saved.
TEST_F(DataManagerTest, MergesThatFollowFastAreAllSaved) {
  auto pilot = [](int32_t level) { return make<PilotDSData>({.ID = 1, .Melee = level, .update_time = 1}); };
  auto weapon = [](int32_t attack) {
    return make<WeaponDSData>({.ID = 1, .Attack = attack, .update_time = 1});
  };
  followServer();
  store->UpdateStuffData(
      make<DSStuff>({.PilotDSDataList = {pilot(1)}, .WeaponDSDataList = {weapon(1)}, .updateTime = 1}));
  // Lets the first merge reach the disk. The next two follow each other without a frame between,
  // so the second arrives while the weapon table of the first may still wait to be saved.
  frames(10);
  store->UpdateStuffData(
      make<DSStuff>({.WeaponDSDataList = {weapon(2)}, .updateTime = 2, .assetBundleVersion = 7}));
  store->UpdateStuffData(
      make<DSStuff>({.PilotDSDataList = {pilot(2)}, .updateTime = 3, .assetBundleVersion = 7}));
  frames(10);
  restart();
  loadStuff();
  EXPECT_EQ(store->lastUpdateTime(), 3);
  EXPECT_EQ(store->getStuff()->assetBundleVersion, 7);
  // Level 2 came with the last merge and attack 2 with the one before it; each table must hold its
  // own latest row.
  EXPECT_EQ(store->GetPilotDataList().first(&PilotDSData::ID, 1)->Melee, 2);
  EXPECT_EQ(store->GetWeaponDataList().first(&WeaponDSData::ID, 1)->Attack, 2);
}

// The next merge would take the table for saved and move the time stamp on.
TEST_F(DataManagerTest, TablesAreSavedEvenWhenASubscriberFails) {
  followServer();
  store->UpdateStuffData(make<DSStuff>({.WeaponDSDataList = {weapon(1)}, .updateTime = 1}));
  frames(10);
  DataManager::updateAssetBundleEvent.add(this, [] { throw std::runtime_error("a screen that is gone"); });
  EXPECT_THROW(store->UpdateStuffData(make<DSStuff>(
                   {.WeaponDSDataList = {weapon(2)}, .updateTime = 2, .assetBundleVersion = 7})),
               std::runtime_error);
  // This merge brings a later time stamp but no tables. Had the failed one left its weapons
  // unsaved, stamp 3 would be stored and weapon 2 be missing for good.
  store->UpdateStuffData(make<DSStuff>({.updateTime = 3}));
  frames(10);
  restart();
  loadStuff();
  EXPECT_EQ(store->lastUpdateTime(), 3);
  EXPECT_THAT(weapons(), ElementsAre(1, 2));
}

// Saving the one story would write over tables that have not been loaded yet.
TEST_F(DataManagerTest, AStoryThatComesBeforeTheMasterDataIsNotSaved) {
  auto story = [](int32_t id) { return make<StoryDS>({.ID = id, .update_time = id}); };
  followServer();
  store->UpdateStuffData(make<DSStuff>({.updateTime = 9, .storyList = {story(1)}}));
  frames(10);
  restart();
  // The tables are not loaded after the restart, so stories 2 and 3 live in memory alone. The load
  // then brings back the saved state: story 1 and time stamp 9.
  store->UpdateStoryData(story(2));
  store->UpdateStoryData(story(3));
  EXPECT_EQ(store->GetStroyDSList().size(), 2u);
  frames(10);
  loadStuff();
  EXPECT_EQ(store->lastUpdateTime(), 9);
  EXPECT_THAT(valuesOf(store->GetStroyDSList(), &StoryDS::ID), ElementsAre(1));
  // With the tables loaded a single story can be saved, and the second load reads it back from
  // there.
  store->UpdateStoryData(story(4));
  frames(10);
  loadStuff();
  EXPECT_THAT(valuesOf(store->GetStroyDSList(), &StoryDS::ID), ElementsAre(1, 4));
}

// Its time stamp would vouch for changes that were never fetched.
TEST_F(DataManagerTest, WhatComesBeforeTheSavedTablesJoinsThemWithoutItsTimeStamp) {
  store->UpdateStuffData(make<DSStuff>({.WeaponDSDataList = {weapon(1)}, .updateTime = 5}));
  EXPECT_THAT(weapons(), ElementsAre(1));
  frames(10);
  followServer();  // on a device without tables
  EXPECT_THAT(weapons(), ElementsAre(1));
  // Weapon 1 came with stamp 5 before the load. The row is kept, the stamp is not, so the server
  // can still be asked for everything.
  EXPECT_EQ(store->lastUpdateTime(), 0);
  store->UpdateStuffData(make<DSStuff>({.WeaponDSDataList = {weapon(2)}, .updateTime = 6}));

  restart();
  // Again ahead of the load: weapon 3 joins 1 and 2, but the stamp stays at 6 and does not become
  // 9.
  store->UpdateStuffData(make<DSStuff>({.WeaponDSDataList = {weapon(3)}, .updateTime = 9}));
  frames(10);
  // The second round loads after another restart, which shows that the joined row was itself
  // saved.
  for (int start = 0; start < 2; ++start) {
    loadStuff();
    EXPECT_THAT(weapons(), ElementsAre(1, 2, 3));
    EXPECT_EQ(store->lastUpdateTime(), 6);
    restart();
  }
}

TEST_F(DataManagerTest, WhatComesWhileTablesLoadIsMergedAfterThemAndThenAnswersThePatch) {
  followServer();
  store->UpdateStuffData(make<DSStuff>({.WeaponDSDataList = {weapon(1)}, .updateTime = 1}));
  restart();
  // Starts a load and leaves it unfinished, so that the patch below is asked for and answered in
  // the middle of it.
  store->LoadStuffData();
  frames(1);
  std::vector<int32_t> found;
  store->PatchData()->SetCB([&](int32_t changed) {
    EXPECT_EQ(changed, 1);
    // Read inside the callback, because the asker must find weapon 1 from the disk and weapon 2
    // from the reply already together.
    found = weapons();
  });
  store->UpdateStuffData(make<DSStuff>({.WeaponDSDataList = {weapon(2)}, .updateTime = 2}));
  NetworkManager::DataRequestHandle(0);
  frames(200);
  EXPECT_THAT(found, ElementsAre(1, 2));
  // The reply came before the tables were there, so its stamp 2 is not taken over.
  EXPECT_EQ(store->lastUpdateTime(), 1);
}

TEST_F(DataManagerTest, ALoadFindsWhatWasStillToBeSaved) {
  followServer();
  store->UpdateStuffData(make<DSStuff>({.WeaponDSDataList = {weapon(1)}, .updateTime = 1}));
  // No frame has run since the merge. A load that simply read the disk would lose weapon 1.
  loadStuff();
  EXPECT_THAT(weapons(), ElementsAre(1));
  store->PatchData();
  store->UpdateStuffData(make<DSStuff>({.WeaponDSDataList = {weapon(2)}, .updateTime = 2}));
  // The same for a restart: weapon 2 and its stamp must be saved although the store ends at once.
  restart();
  loadStuff();
  EXPECT_THAT(weapons(), ElementsAre(1, 2));
  EXPECT_EQ(store->lastUpdateTime(), 2);
}

TEST_F(DataManagerTest, OnePatchReplyAnswersAllWhoAsked) {
  std::vector<int32_t> answers;
  auto note = [&](int32_t changed) { answers.push_back(changed); };
  // Whoever hears the event may ask DataPatched() and must already get true.
  DataManager::dsDataCompletedEvent.add(this, [&](int64_t) { EXPECT_TRUE(store->DataPatched()); });
  store->PatchData()->SetCB(note);
  store->PatchData()->SetCB(note);
  store->UpdateStuffData(make<DSStuff>({.updateTime = 4}));
  // Closes the reply. Both callers are told 1, as an update came with it; the third one below is
  // told 0, as none did.
  NetworkManager::DataRequestHandle(0);
  frames(2);
  EXPECT_THAT(answers, ElementsAre(1, 1));

  store->PatchData()->SetCB(note);  // waits for a reply of its own
  frames(2);
  EXPECT_EQ(answers.size(), 2u);
  NetworkManager::DataRequestHandle(0);
  frames(2);
  EXPECT_THAT(answers, ElementsAre(1, 1, 0));
}

TEST_F(DataManagerTest, AssetsAreCompleteOnlyWithoutAnError) {
  logIn();
  follow(DataManager::intanceCompletedEvent, "instances");
  follow(DataManager::prepareCompletedEvent, "prepared");
  store->RequestMyAssets();
  // An error still ends the wait and raises "instances", but not "prepared". The wait is then
  // over, so the next line raises nothing until assets are requested again.
  NetworkManager::LoginFinishHandle(5);
  NetworkManager::LoginFinishHandle(0);  // nobody waits any more
  EXPECT_THAT(raised, ElementsAre("instances"));
  store->RequestMyAssets();
  NetworkManager::LoginFinishHandle(0);
  EXPECT_THAT(raised, ElementsAre("instances", "instances", "prepared"));
}

TEST_F(DataManagerTest, TheRunningRaidFightIsFoundAgainAfterARestart) {
  auto fight = [](int64_t uid, int64_t account) {
    return make<StrongEnemyBattleInfo>({.UID = uid, .acctID = account, .battleStatus = 1});
  };
  logIn();
  // The block is saved before the list arrives. The update adds the fight to it and leaves Type at
  // 1.
  store->_lastSynBattleBindSave->addDataBlock(1, make<SBattleInfo>({.Type = 1}), true);
  // Of the two running fights only number 2 belongs to the player's account, and that is the one
  // to be found.
  store->UpdateStrongEnemyBattleInfoList(
      make<StrongEnemyBattleInfoList>({.addBattleList = {fight(1, ownUID + 1), fight(2, ownUID)}}));
  restart();
  auto saved = store->_lastSynBattleBindSave->getDataBlock(1);
  ASSERT_TRUE(saved);
  EXPECT_EQ(saved->Type, 1);
  EXPECT_EQ(saved->SEData->UID, 2);
}

}  // namespace
