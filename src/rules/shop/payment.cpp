/*
 * Joins the rule of priceOf to what the player holds, read from DataManager at the moment of the
 * call. The Price of one purchase is worked out first and then reshaped: a list with given and
 * bought diamonds apart, a single triple, or a yes or no about paying. An item above 0 in a Price
 * is a stack item and one below 0 is a negated currency type, so the readers turn the sign back
 * before they use it as a type. Since the holdings decide between swap item and diamonds, the same
 * row can change its price after a purchase.
 */
#include "rules/shop/payment.h"

#include "data/store/DataManager.h"
#include "rules/ArenaCommon.h"
#include "rules/GiftKinds.h"
#include "rules/shop/offers.h"
#include "wire/master/shop.h"
#include "wire/player/account.h"
#include "wire/player/inventory.h"
#include "wire/player/items.h"

#include <algorithm>

using Gift = GiftKinds;

namespace {

template <class T>
int32_t countOf(const Rows<T>& rows, int32_t T::*field, int32_t id) {
  // Counts rows, not amounts; with id 0 the result is the size of the list.
  return static_cast<int32_t>(std::count_if(rows.begin(), rows.end(),
                                            [=](const auto& row) { return id == 0 || (*row).*field == id; }));
}

int64_t itemsOf(int64_t id) {  // 0: of all kinds
  // Several rows of one ItemID add up, and the sum stays in 64 bits until GetAllCount narrows it.
  int64_t count = 0;
  const auto items = DataManager::instance()->GetItemInsList();
  for (const auto& item : items)
    if (id == 0 || item->ItemID == id) count += item->Count;
  return count;
}

int32_t arenaPoints() {
  const auto item = DataManager::instance()->GetItemInsList().first(&ItemInstance::ItemID,
                                                                    ArenaCommon::PVP_SHOP_POINT_ITEM);
  return item ? static_cast<int32_t>(item->Count) : 0;
}

}  // namespace

namespace ChargeShopCommon {

Price ShopItemUseWhat(const Ptr<ChargeShopDS>& row) {
  // A missing row gives a Price of zeros, which looks the same as a free one.
  if (!row) return {};
  // Until the diamond data is there, given diamonds count as 0 and a diamond price falls wholly on
  // the bought ones.
  const auto diamonds = DataManager::instance()->tmMoneyData();
  return priceOf(*row, 1, diamonds ? diamonds->TFreeMoney : 0, StackItemOwnCount(row->SwapItemID));
}

Price ShopItemUseWhat(int64_t shopID) { return ShopItemUseWhat(findChargeShopItemByID(shopID)); }

std::vector<TICU> ShopItemUseWhat_List(const Ptr<ChargeShopDS>& row) {
  const Price price = ShopItemUseWhat(row);
  if (price.item > 0) return {{Gift::StackItem, price.item, price.count, 0}};
  if (price.item < 0) return {{-price.item, 1, price.count, 0}};
  // Both entries are returned even if one has count 0. A price of 100 with 30 given diamonds makes
  // 30 FreeMoney and 70 PaidMoney.
  return {{Gift::FreeMoney, 1, price.free, 0}, {Gift::PaidMoney, 1, price.paid, 0}};
}

Vector3L ShopItemUseWhat_ONE(const ChargeShopDS& row) {
  const Price price = ShopItemUseWhat(make(row));
  if (price.item > 0) return {Gift::StackItem, price.item, price.count};
  if (price.item < 0) return {-price.item, 1, price.count};
  // The same 30 and 70 become one count of 100 FreeMoney, which fits GetAllCount, where FreeMoney
  // is given and bought together.
  return {row.PriceType == ONLY_TRPICE ? Gift::PaidMoney : Gift::FreeMoney, 1, price.paid + price.free};
}

std::vector<TICU> getPricesFromShopItems(const List<ChargeShopDS>& rows) {
  std::vector<TICU> kinds;
  for (const auto& row : rows) {
    const auto [type, id, count] = ShopItemUseWhat_ONE(*row);
    // The count is left at 0 so that rows asking 5 and 10 of the same thing make one kind.
    const TICU kind(type, id, 0, 0);
    if (std::ranges::find(kinds, kind) == kinds.end()) kinds.push_back(kind);
  }
  return kinds;
}

bool isPaidTMoneyOnly(const Ptr<ChargeShopDS>& row) { return row && row->PriceType == ONLY_TRPICE; }

bool isShopItemAbleToBuy(const ChargeShopDS& row, bool possibile) {
  const auto store = DataManager::instance();
  const auto diamonds = store->tmMoneyData();
  if (!store->DataPatched() || !store->accountData() || !diamonds) return false;
  const Price price = ShopItemUseWhat(make(row));
  if (price.item > 0)
    return GetAllCount(Gift::StackItem, static_cast<int32_t>(price.item)) >= (possibile ? 1 : price.count);
  if (possibile) return true;
  if (price.item < 0) return GetAllCount(static_cast<int32_t>(-price.item), 1) >= price.count;
  // Both parts must be covered: a price of 100 split into 30 given and 70 bought needs TMoney of
  // at least 70.
  return diamonds->TFreeMoney >= price.free && diamonds->TMoney >= price.paid;
}

int32_t GetAllCount(int32_t typeID, int32_t id) {
  const auto store = DataManager::instance();
  const auto account = store->accountData();
  const auto diamonds = store->tmMoneyData();
  switch (typeID) {
    case Gift::Robot_Part:
      return countOf(store->GetRobotPartInsList(), &RobotPartsInstance::robotPartsID, id);
    case Gift::Pilot:
      return countOf(store->GetPilotInsList(), &PilotInstance::pilotID, id);
    case Gift::Weapon:
      return countOf(store->GetWeaponInsList(), &WeaponInstance::weaponID, id);
    case Gift::StackItem:
      return static_cast<int32_t>(itemsOf(id));
    case Gift::Cash:
      return account ? account->Money : 0;
    case Gift::ResourceC:
      return account ? account->ResourceC : 0;
    case Gift::ResourceS:
      return account ? account->ResourceS : 0;
    case Gift::FriendPoint:
      return account ? account->friendPoint : 0;
    case Gift::FreeMoney:
      return diamonds ? diamonds->TFreeMoney + diamonds->TMoney : 0;
    case Gift::PaidMoney:
      return diamonds ? diamonds->TMoney : 0;
    case Gift::PVP_POINT:
      return arenaPoints();
    default:
      return 0;
  }
}

// Here 0 means no item. Passed on to itemsOf it would count the player's whole stock, and a row
// without a swap item would seem to have plenty of it.
int64_t StackItemOwnCount(int64_t id) { return id == 0 ? 0 : itemsOf(id); }

}  // namespace ChargeShopCommon
