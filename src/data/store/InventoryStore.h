// What the player owns: pilots, robots and their parts, weapons, items, team slots, saved builds, points,
// records of purchases, missions and collections, and the helpers that others lend.
//
// The server pushes changed rows and the ids of those that went away; a changed row moves to the end of its
// list. Screens hand in the rows of a reply in the same way. Each update raises its event, also when nothing
// changed.
#pragma once

#include "data/store/AccountStore.h"
#include "data/store/Live.h"

struct Collection;
struct CollectionList;
struct HelperRobot;
struct ItemInstance;
struct MissionRecord;
struct MissionRecordList;
struct NormalExpeditionData;
struct PilotInstance;
struct Point;
struct PointList;
struct PurchaseHistory;
struct PurchaseHistoryList;
struct RobotInstance;
struct RobotPartsInstance;
struct RobotSettingSave;
struct TeamSettingSave;
struct TeamSlot;
struct WeaponInstance;

class InventoryStore : public virtual AccountStore {
 public:
  using IDs = std::vector<int64_t>;

  Rows<PilotInstance> GetPilotInsList() const { return _pilotInsList; }
  void UpdatePilotInsList(int64_t ownerUID, const List<PilotInstance>& rows, const IDs& deleted = {});
  static inline Event<> pilotListUpdatedEvent;

  Rows<RobotInstance> GetRobotInsList() const { return _robotInsList; }
  Rows<RobotInstance> GetDeletedRobotInsList() const { return _deletedRobotInsList; }
  void UpdateRobotInsList(int64_t ownerUID, const List<RobotInstance>& rows, const IDs& deleted = {});
  void UpdateDeletedRobotInsList(int64_t ownerUID, const List<RobotInstance>& rows, const IDs& deleted = {});
  static inline Event<> robotListUpdatedEvent;  // for both lists

  Rows<RobotPartsInstance> GetRobotPartInsList() const { return _robotPartInsList; }
  void UpdateRobotPartInsList(int64_t ownerUID, const List<RobotPartsInstance>& rows,
                              const IDs& deleted = {});
  static inline Event<> robotPartListUpdatedEvent;

  Rows<WeaponInstance> GetWeaponInsList() const { return _weaponInsList; }
  void UpdateWeaponInsList(int64_t ownerUID, const List<WeaponInstance>& rows, const IDs& deleted = {});
  static inline Event<> weaponListUpdatedEvent;

  Rows<ItemInstance> GetItemInsList() const;  // a new list of those that have not expired
  void UpdateItemInsList(int64_t ownerUID, const List<ItemInstance>& rows, const IDs& deleted = {});
  static inline Event<> StackItemListUpdateEvent, itemListUpdatedEvent;  // raised in this order

  // A slot is known by its team and its place there. Deleted are the first slots with these places, in any
  // team.
  Rows<TeamSlot> GetTeamSlotList() const { return _teamSlotList; }
  void UpdateTeamSlotList(int64_t ownerUID, const List<TeamSlot>& slotList, const IDs& deletedList = {});
  static inline Event<> teamSlotListUpdatedEvent;  // only for the player's own slots

  Rows<RobotSettingSave> GetRobotSettingSaveList() const { return _RobotSettingSaveList; }
  void UpdateRobotSettingSaveList(int64_t ownerUID, const List<RobotSettingSave>& rows,
                                  const IDs& deleted = {});
  static inline Event<> RobotSettingSaveListUpdatedEvent;

  Rows<TeamSettingSave> GetTeamSettingSaveList() const { return _TeamSettingSaveList; }
  void UpdateTeamSettingSaveList(int64_t ownerUID, const List<TeamSettingSave>& rows,
                                 const IDs& deleted = {});
  static inline Event<> TeamSettingSaveListUpdatedEvent;

  Rows<NormalExpeditionData> GetNormalExpeditionDataList() const { return _NormalExpeditionDataList; }
  void UpdateNormalSaveList(int64_t ownerUID, const List<NormalExpeditionData>& rows,
                            const IDs& deleted = {});
  static inline Event<> NormalExpeditionDataListUpdatedEvent;

  // The robots that other players lend for the next sortie, one for each player; every push replaces them
  // all.
  Rows<HelperRobot> GetHelpList() const { return _HelperList; }
  void UpdateHelperList(const List<HelperRobot>& helperList);
  static inline Event<> helperListUdatedEvent;

  Rows<PurchaseHistory> GetPurchaseHistoryList() const { return _PurchaseHistoryList; }
  void UpdatePurchaseHistory(Ptr<PurchaseHistoryList> push);
  static inline Event<> PurchaseHistoryUpdateEvent;

  Rows<Point> GetPointInsList() const { return _PointList; }
  void UpdatePointList(Ptr<PointList> push);
  static inline Event<> PointUpdateEvent;

  Rows<MissionRecord> GetMissionRecordList() const { return _MissionRecordList; }
  void UpdateMissionRecordList(Ptr<MissionRecordList> push);
  static inline Event<> MissionRecordUpdateEvent;

  Rows<Collection> GetCollectionList() const { return _CollectionList; }
  void UpdateCollectionList(Ptr<CollectionList> push);
  static inline Event<> CollectionUpsdateEvent;

 private:
  Rows<PilotInstance> _pilotInsList;
  Rows<RobotInstance> _robotInsList, _deletedRobotInsList;
  Rows<RobotPartsInstance> _robotPartInsList;
  Rows<WeaponInstance> _weaponInsList;
  Rows<ItemInstance> _itemInsList;
  Rows<TeamSlot> _teamSlotList;
  Rows<RobotSettingSave> _RobotSettingSaveList;
  Rows<TeamSettingSave> _TeamSettingSaveList;
  Rows<NormalExpeditionData> _NormalExpeditionDataList;
  Rows<HelperRobot> _HelperList;
  Rows<PurchaseHistory> _PurchaseHistoryList;
  Rows<Point> _PointList;
  Rows<MissionRecord> _MissionRecordList;
  Rows<Collection> _CollectionList;
};
