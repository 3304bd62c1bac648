/*
 * Applies the server's pushes to the lists of what the player owns. Nearly all updates go through
 * `merge`, which matches rows by UID and changes the shared list in place, so that a screen
 * holding it sees the result; the event follows once the list is complete. Team slots and helpers
 * use other keys and can turn a push away, in which case no event is raised.
 */
#include "data/store/InventoryStore.h"

#include "data/store/DataCommon.h"
#include "data/store/ServerClock.h"
#include "wire/battle/expeditions.h"
#include "wire/battle/rankings.h"
#include "wire/player/friends.h"
#include "wire/player/inventory.h"
#include "wire/player/items.h"
#include "wire/player/purchases.h"
#include "wire/player/teams.h"

namespace {

// `held` is const, but the list it points to is not: Live hands out a mutable reference. The list
// must exist, which the default constructor of Rows sees to.
template <class T>
void merge(const Rows<T>& held, const List<T>& rows, const std::vector<int64_t>& deleted) {
  DataCommon::UpdateSomeList(*held, rows, deleted, &T::UID);
}

}  // namespace

void InventoryStore::UpdatePilotInsList(int64_t, const List<PilotInstance>& rows, const IDs& deleted) {
  merge(_pilotInsList, rows, deleted);
  pilotListUpdatedEvent();
}

void InventoryStore::UpdateRobotInsList(int64_t, const List<RobotInstance>& rows, const IDs& deleted) {
  merge(_robotInsList, rows, deleted);
  robotListUpdatedEvent();
}

// Raises the same event as the list of present robots, so a subscriber cannot tell from it which
// of the two changed.
void InventoryStore::UpdateDeletedRobotInsList(int64_t, const List<RobotInstance>& rows, const IDs& deleted) {
  merge(_deletedRobotInsList, rows, deleted);
  robotListUpdatedEvent();
}

void InventoryStore::UpdateRobotPartInsList(int64_t, const List<RobotPartsInstance>& rows,
                                            const IDs& deleted) {
  merge(_robotPartInsList, rows, deleted);
  robotPartListUpdatedEvent();
}

void InventoryStore::UpdateWeaponInsList(int64_t, const List<WeaponInstance>& rows, const IDs& deleted) {
  merge(_weaponInsList, rows, deleted);
  weaponListUpdatedEvent();
}

// An ExpiredTime of 0 means no expiry, and an item whose time is exactly now still counts. The
// result is a snapshot: later merges do not show in it, though its rows are shared with the store.
// Expired items stay in the held list.
Rows<ItemInstance> InventoryStore::GetItemInsList() const {
  engine::DateTime now = ServerClock::utcNow();
  Rows<ItemInstance> usable;
  for (const auto& item : _itemInsList)
    if (item->ExpiredTime == 0 || now <= ServerClock::instant(item->ExpiredTime)) usable->push_back(item);
  return usable;
}

void InventoryStore::UpdateItemInsList(int64_t, const List<ItemInstance>& rows, const IDs& deleted) {
  merge(_itemInsList, rows, deleted);
  StackItemListUpdateEvent();
  itemListUpdatedEvent();
}

void InventoryStore::UpdateTeamSlotList(int64_t ownerUID, const List<TeamSlot>& slotList,
                                        const IDs& deletedList) {
  if (!isOwn(ownerUID)) return;
  auto place = [](const TeamSlot& slot) { return int64_t{slot.teamIndex}; };
  auto teamAndPlace = [](const TeamSlot& slot) { return std::tuple(slot.teamIndex, slot.teamNumber); };
  // Deletes by place alone, then merges by team and place. With 3 in `deletedList`, a slot with
  // teamIndex 3 goes whatever its teamNumber; a slot (3, 2) in the same push is added afterwards
  // and stays. In the other order the deletion could take the new slot.
  DataCommon::UpdateSomeList(*_teamSlotList, {}, deletedList, place);
  DataCommon::UpdateSomeList_OBJ_Del(*_teamSlotList, slotList, {}, teamAndPlace);
  teamSlotListUpdatedEvent();
}

void InventoryStore::UpdateRobotSettingSaveList(int64_t, const List<RobotSettingSave>& rows,
                                                const IDs& deleted) {
  merge(_RobotSettingSaveList, rows, deleted);
  RobotSettingSaveListUpdatedEvent();
}

void InventoryStore::UpdateTeamSettingSaveList(int64_t, const List<TeamSettingSave>& rows,
                                               const IDs& deleted) {
  merge(_TeamSettingSaveList, rows, deleted);
  TeamSettingSaveListUpdatedEvent();
}

void InventoryStore::UpdateNormalSaveList(int64_t, const List<NormalExpeditionData>& rows,
                                          const IDs& deleted) {
  merge(_NormalExpeditionDataList, rows, deleted);
  NormalExpeditionDataListUpdatedEvent();
}

void InventoryStore::UpdateHelperList(const List<HelperRobot>& helperList) {
  if (!accountData()) return;
  // Emptied in place rather than replaced, so that lists already handed out follow. The merge then
  // finds no old rows.
  _HelperList->clear();
  DataCommon::UpdateSomeList(*_HelperList, helperList, IDs(), &HelperRobot::acctID);
  helperListUdatedEvent();
}

void InventoryStore::UpdatePurchaseHistory(Ptr<PurchaseHistoryList> push) {
  merge(_PurchaseHistoryList, push->purchaseHistoryList, push->deletedList);
  PurchaseHistoryUpdateEvent();
}

void InventoryStore::UpdatePointList(Ptr<PointList> push) {
  // The points of this push come in its field `pilotInsList`.
  merge(_PointList, push->pilotInsList, push->deletedList);
  PointUpdateEvent();
}

void InventoryStore::UpdateMissionRecordList(Ptr<MissionRecordList> push) {
  merge(_MissionRecordList, push->recordList, push->deletedList);
  // Comes second and deletes nothing, so a record in this list stays even if `deletedList` names
  // it, and replaces one with the same UID from `recordList`.
  merge(_MissionRecordList, push->recordListExpiredByMissionID, {});
  MissionRecordUpdateEvent();
}

void InventoryStore::UpdateCollectionList(Ptr<CollectionList> push) {
  merge(_CollectionList, push->collectionList, push->deletedList);
  CollectionUpsdateEvent();
}
