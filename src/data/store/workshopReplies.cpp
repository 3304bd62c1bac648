/*
 * Turns the answers about parts, weapons, pilots and items into changes of the player's lists in
 * the store. Most overloads pass on the rows that came back and the UIDs that are gone, under the
 * account's UID. The lock answer instead writes one member into the rows already held.
 */
#include "data/store/workshopReplies.h"

#include "data/store/DataManager.h"
#include "wire/player/account.h"
#include "wire/player/inventory.h"
#include "wire/player/items.h"
#include "wire/player/workshop.h"

namespace {

// Reads the account without a check, so it must be there before a reply that needs it is taken in.
int64_t player() { return DataManager::instance()->accountData()->UID; }

// Works on its own copy, so the reply's list stays as it was. A single result that is also in the
// list is passed on twice.
template <class Item>
List<Item> with(List<Item> all, const Ptr<Item>& single) {
  if (single) all.push_back(single);
  return all;
}

// What is left of a stack; of the last one nothing is.
void keepRest(const Ptr<ItemInstance>& stack) {
  if (!stack) return;
  const auto store = DataManager::instance();
  // A stack with Count 3 is updated; with Count 0 its UID goes in as deleted.
  stack->Count > 0 ? store->UpdateItemInsList(player(), {stack})
                   : store->UpdateItemInsList(player(), {}, {stack->UID});
}

template <class Item>
void copyLock(const Rows<Item>& rows, const Ptr<Item>& answer, int32_t Item::*lock) {
  // Only the lock is copied, so nothing else in the answer touches the held row. A missing answer
  // or an unknown UID changes nothing.
  if (const auto own = answer ? rows.first(&Item::UID, answer->UID) : nullptr) (*own).*lock = (*answer).*lock;
}

}  // namespace

// The single result is mostly one of the lists.
void takeIn(const ResponseCreatePartsOrWeapon& reply) {
  const auto store = DataManager::instance();
  keepRest(reply.usedResultItemInstance);
  store->UpdateWeaponInsList(player(), with(reply.resultWeaponList, reply.resultWeapon));
  store->UpdateRobotPartInsList(player(), with(reply.resultPartList, reply.resultPart));
}

void takeIn(const ResponseEnhacePartsOrWeapon& reply) {
  const auto store = DataManager::instance();
  // The reply doesn't tell the kind of each UID, so the same list goes to the items and to the
  // list of the result's kind.
  const auto& used = reply.usedMaterialsUIDList;
  store->UpdateItemInsList(player(), {}, used);
  if (reply.resultWeapon) store->UpdateWeaponInsList(player(), {reply.resultWeapon}, used);
  if (reply.resultPart) store->UpdateRobotPartInsList(player(), {reply.resultPart}, used);
}

void takeIn(const ResponseEnhancePilot& reply) {
  // Without a result the first list is empty, and the used pilots are still removed.
  DataManager::instance()->UpdatePilotInsList(player(), with({}, reply.result), reply.usedPilotsUID);
}

void takeIn(const ResponseLockCard& reply) {
  const auto store = DataManager::instance();
  copyLock(store->GetRobotPartInsList(), reply.robotPartsIns, &RobotPartsInstance::lockCard);
  copyLock(store->GetWeaponInsList(), reply.weaponIns, &WeaponInstance::locking);
  copyLock(store->GetPilotInsList(), reply.pilotIns, &PilotInstance::lockCard);
}

void takeIn(const ResponseSellItem& reply) { keepRest(reply.itemIns); }

void takeIn(const ResponseSellPartsOrWeapon& reply) {
  const auto store = DataManager::instance();
  if (!reply.sellPartUIDList.empty()) store->UpdateRobotPartInsList(player(), {}, reply.sellPartUIDList);
  if (!reply.sellWeaponUIDList.empty()) store->UpdateWeaponInsList(player(), {}, reply.sellWeaponUIDList);
}

void takeIn(const ResponseSellPilot& reply) {
  DataManager::instance()->UpdatePilotInsList(player(), {}, reply.sellUIDList);
}
