/*
 * Checks how the store keeps the player's belongings: pilots, items, team slots, helpers and
 * mission records. Each test pushes rows as the server would and reads the lists back, with
 * `raised` noting the events. The kinds differ in their rules: what identifies a row, whether a
 * push merges or replaces, whether a login is needed, and whether the caller gets the live list or
 * a copy.
 */
#include "tests/data/store/StoreTest.h"
#include "wire/player/friends.h"
#include "wire/player/inventory.h"
#include "wire/player/items.h"
#include "wire/player/quests.h"
#include "wire/player/teams.h"

namespace {

using InventoryStoreTest = StoreTest;

TEST_F(InventoryStoreTest, AScreenKeepsItsListAndRowsOverALogout) {
  store->UpdatePilotInsList(ownUID, {make<PilotInstance>({.UID = 1, .LV = 3})});
  auto pilots = store->GetPilotInsList();
  auto pilot = pilots.first(&PilotInstance::UID, 1);
  store->UpdatePilotInsList(ownUID,
                            {make<PilotInstance>({.UID = 1, .LV = 4}), make<PilotInstance>({.UID = 2})});
  EXPECT_EQ(pilots.size(), 2u);  // the list is live
  EXPECT_EQ(pilot->LV, 3);       // the row is not: another one has taken its place

  store->object().destroyNow();
  // The list held by the screen keeps both pilots, at level 4 and the default 0, while the new
  // store starts with a list of its own.
  EXPECT_THAT(valuesOf(pilots, &PilotInstance::LV), ElementsAre(4, 0));
  EXPECT_TRUE(DataManager::instance()->GetPilotInsList().empty());
}

TEST_F(InventoryStoreTest, AnUpdateRaisesItsEventsAlsoWhenNothingChanged) {
  follow(DataManager::StackItemListUpdateEvent, "stack");
  follow(DataManager::itemListUpdatedEvent, "items");
  // Nothing is pushed or deleted, yet both events come, "stack" first.
  store->UpdateItemInsList(ownUID, {});
  EXPECT_THAT(raised, ElementsAre("stack", "items"));
}

TEST_F(InventoryStoreTest, ItemsAreListedUntilTheServersClockPassesTheirEnd) {
  DataManager::SetServerTime(now + 100);
  // An end of 0 means none. At now + 100 the item that ends at now + 99 is gone, and the one that
  // ends at that very second is still listed.
  store->UpdateItemInsList(ownUID, {make<ItemInstance>({.UID = 1, .ExpiredTime = 0}),
                                    make<ItemInstance>({.UID = 2, .ExpiredTime = now + 99}),
                                    make<ItemInstance>({.UID = 3, .ExpiredTime = now + 100})});
  auto usable = store->GetItemInsList();
  EXPECT_THAT(valuesOf(usable, &ItemInstance::UID), ElementsAre(1, 3));
  usable->clear();  // a list of the caller's own
  EXPECT_EQ(store->GetItemInsList().size(), 2u);
}

TEST_F(InventoryStoreTest, TeamSlotsAreKnownByTeamAndPlaceButDeletedByPlaceAlone) {
  follow(DataManager::teamSlotListUpdatedEvent, "slots");
  auto slot = [](int64_t uid, int32_t team, int32_t place) {
    return make<TeamSlot>({.UID = uid, .teamNumber = team, .teamIndex = place});
  };
  // This push and the next are dropped without an event: first there is no account, then it is
  // another one's.
  store->UpdateTeamSlotList(ownUID, {slot(1, 0, 0)});  // nobody is logged in
  logIn();
  store->UpdateTeamSlotList(ownUID + 1, {slot(1, 0, 0)});
  EXPECT_TRUE(store->GetTeamSlotList().empty());
  EXPECT_THAT(raised, IsEmpty());

  store->UpdateTeamSlotList(ownUID, {slot(1, 0, 2), slot(2, 1, 2), slot(3, 1, 0)});
  // Slot 4 has team 1 and place 2 and so replaces slot 2; slot 1 has the same place in another
  // team and stays.
  store->UpdateTeamSlotList(ownUID, {slot(4, 1, 2)});
  EXPECT_THAT(valuesOf(store->GetTeamSlotList(), &TeamSlot::UID), ElementsAre(1, 3, 4));
  // The 2 is a place, not a UID. Slots 1 and 4 both have it, and only the first of them goes.
  store->UpdateTeamSlotList(ownUID, {}, {2});
  EXPECT_THAT(valuesOf(store->GetTeamSlotList(), &TeamSlot::UID), ElementsAre(3, 4));
  EXPECT_EQ(raised.size(), 3u);
}

TEST_F(InventoryStoreTest, EveryPushOfHelpersReplacesThemAll) {
  auto helper = [](int64_t account, const char* name) {
    return make<HelperRobot>({.acctID = account, .Nickname = name});
  };
  store->UpdateHelperList({helper(1, "a")});
  EXPECT_TRUE(store->GetHelpList().empty());  // nobody is logged in
  logIn();
  store->UpdateHelperList({helper(1, "a")});
  // Helper 1 goes because the push is not merged with what was there. Account 2 comes twice, and
  // the later row "d" wins at the later position.
  store->UpdateHelperList({helper(2, "b"), helper(3, "c"), helper(2, "d")});
  EXPECT_THAT(valuesOf(store->GetHelpList(), &HelperRobot::Nickname), ElementsAre("c", "d"));
}

TEST_F(InventoryStoreTest, ExpiredMissionRecordsReplaceTheRunningOnes) {
  auto record = [](int64_t uid, int32_t count) { return make<MissionRecord>({.UID = uid, .count = count}); };
  store->UpdateMissionRecordList(
      make<MissionRecordList>({.recordList = {record(1, 1), record(2, 1), record(3, 1)}}));
  // Record 1 gets its new count 2, record 3 is deleted, and the expired record 2 takes the place
  // of the running one with count 9.
  store->UpdateMissionRecordList(make<MissionRecordList>(
      {.recordList = {record(1, 2)}, .deletedList = {3}, .recordListExpiredByMissionID = {record(2, 9)}}));
  EXPECT_THAT(valuesOf(store->GetMissionRecordList(), &MissionRecord::count), ElementsAre(2, 9));
}

}  // namespace
