/*
 * Fills the table of message keys for the player's account, units, items, settings, purchases and
 * records. Pushes go straight into the DataManager; replies go to the events of the
 * NetworkManager, some after their rows have been taken into the store. The handlers keep only
 * pointers to members and functions, and ask for the DataManager's instance when a record arrives,
 * not when the table is made.
 */
#include "data/routes/route.h"
#include "data/routes/routes.h"
#include "data/store/workshopReplies.h"
#include "wire/battle/expeditions.h"
#include "wire/battle/rankings.h"
#include "wire/battle/replays.h"
#include "wire/player/account.h"
#include "wire/player/friends.h"
#include "wire/player/inventory.h"
#include "wire/player/items.h"
#include "wire/player/mail.h"
#include "wire/player/purchases.h"
#include "wire/player/quests.h"
#include "wire/player/teams.h"
#include "wire/player/workshop.h"

namespace {

// Changed rows and the ids of those that went away, which the store merges.
template <class Push, class Part, class Row>
void rows(const char* key, List<Row> Push::*changed,
          void (Part::*update)(int64_t, const List<Row>&, const std::vector<int64_t>&)) {
  // The record must carry ownerUID and deletedList, and its list must have the row type that the
  // operation takes; otherwise the line that names them does not compile.
  route(key, [changed, update](const Ptr<Push>& push) {
    ((*DataManager::instance()).*update)(push->ownerUID, (*push).*changed, push->deletedList);
  });
}

// Rows that come in a reply: nothing is lost, whatever has become of the screen that asked.
template <class T>
void replyWithRows(const char* key, void (*raise)(Ptr<T>)) {
  route(key, [raise](const Ptr<T>& record) {
    // The store comes first, so that a subscriber already finds the new rows there.
    takeIn(*record);
    raise(record);
  });
}

}  // namespace

void addInventoryRoutes() {
  store("AccountData", &DataManager::UpdateAccountData);
  store("AccountCalcAttri", &DataManager::UpdateAccountCalcAttri);
  store("TMoneyData", &DataManager::UpdateTMoneyData);
  store("CB_GotLoginBonuse", &DataManager::UpdateLoginBoundsData);

  rows("PilotInsList", &PilotInsList::pilotInsList, &DataManager::UpdatePilotInsList);
  rows("RobotInsList", &RobotInsList::robotInsList, &DataManager::UpdateRobotInsList);
  // The same record and list as above; the key alone sends it to another operation.
  rows("DeletedRobotInsList", &RobotInsList::robotInsList, &DataManager::UpdateDeletedRobotInsList);
  rows("RobotPartsInsList", &RobotPartsInsList::robotInsList, &DataManager::UpdateRobotPartInsList);
  rows("WeaponInsList", &WeaponInsList::weaponInsList, &DataManager::UpdateWeaponInsList);
  rows("ItemInsList", &ItemInsList::itemInsList, &DataManager::UpdateItemInsList);
  rows("TeamSlotList", &TeamSlotList::teamSlotList, &DataManager::UpdateTeamSlotList);
  rows("QuestHistoryList", &QuestHistoryList::questHistoryList, &DataManager::UpdateQuestHistoryList);
  rows("RobotSettingSaveList", &RobotSettingSaveList::InsList, &DataManager::UpdateRobotSettingSaveList);
  rows("TeamSettingSaveList", &TeamSettingSaveList::InsList, &DataManager::UpdateTeamSettingSaveList);
  rows("NormalExpeditionDataList", &NormalExpeditionDataList::InsList, &DataManager::UpdateNormalSaveList);

  // These records go to the store whole, without being split into owner, rows and deleted ids.
  store("PurchaseHistoryList", &DataManager::UpdatePurchaseHistory);
  store("CollectionList", &DataManager::UpdateCollectionList);
  store("PointList", &DataManager::UpdatePointList);
  store("MissionRecordList", &DataManager::UpdateMissionRecordList);
  store("BattleRecordList", &DataManager::UpdateBattleRecordList);

  replyWithRows("ResponseEnhancePilot", &NetworkManager::EnhancePilotHandle);
  replyWithRows("ResponseEnhacePartsOrWeapon", &NetworkManager::EnhancePartsOrWeaponHandel);
  replyWithRows("ResponseCreatePartsOrWeapon", &NetworkManager::CreatePartsOrWeaponHandel);
  replyWithRows("ResponseSellPartsOrWeapon", &NetworkManager::SellPartsOrWeaponHandel);
  replyWithRows("ResponseSellPilot", &NetworkManager::SellPilotHandel);
  replyWithRows("ResponseLockCard", &NetworkManager::RequestLockCardHandle);
  // These four replies are only announced; the store is not changed here.
  reply("ResponseSaveRobotSet", &NetworkManager::ResponseSaveRobotSetHandle);
  reply("ResponseSaveTeamSet", &NetworkManager::ResponseSaveTeamSetHandle);
  reply("ResponseGPSGift", &NetworkManager::GPSGiftHandel);
  reply("ResponseMissionGift", &NetworkManager::ResponseMissionGiftHandle);
  // The subscribers take separate values here, so the record is unpacked.
  route("ResponseItemUse", [](const Ptr<ResponseItemUse>& r) {
    NetworkManager::ResponseItemUseHandle(r->result, r->consumedCount);
  });
  route("ResponseSellItem", [](const Ptr<ResponseSellItem>& r) {
    // Before the announcement, as in replyWithRows.
    takeIn(*r);
    NetworkManager::ResponseSellItemHandle(r->itemIns, r->moneyGain);
  });
  route("CB_Purchase", [](const Ptr<ResponsePurchase>& r) {
    // Four parts of the record are handed over, and this route itself takes nothing into the
    // store.
    NetworkManager::PurchaseRequestReplyHandle(r->result, r->boughtItemsList, r->pBonus,
                                               r->specialBoughtItems);
  });
}
