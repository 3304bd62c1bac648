// Everything bought inside the game goes through one request; the history limits how often.
#pragma once

#include "wire/record.h"

struct GiftData;

// Buys what a row of the shop table offers.
struct RequestPurchase {
  int32_t shopItemID{};  // id of the shop-table row bought
  int32_t buyCount{};    // units bought
};
RECORD(RequestPurchase, shopItemID, buyCount)

struct ResponsePurchase {
  int32_t result{};                     // 0 is success
  List<GiftData> boughtItemsList{};     // what the purchase gave
  Ptr<GiftData> pBonus{};               // the bonus that came with the purchase
  List<GiftData> specialBoughtItems{};  // the special gifts of a draw
};
RECORD(ResponsePurchase, result, boughtItemsList, pBonus, specialBoughtItems)

// How often the player bought one row of the shop table.
struct PurchaseHistory {
  int64_t UID{};               // row id; key of the history
  int64_t acctID{};            // the account
  int32_t chargeShopID{};      // the shop-table row; the shop finds a row's history by this id
  int32_t count{};             // purchases counted toward the row's buy limit
  int64_t lastPurchaseDate{};  // server time of the last purchase
  int32_t curActive{};         // of a step chain's row: offered only while this is 1
};
RECORD(PurchaseHistory, UID, acctID, chargeShopID, count, lastPurchaseDate, curActive)

struct PurchaseHistoryList {
  int64_t ownerUID{};                           // the owning account
  List<PurchaseHistory> purchaseHistoryList{};  // rows added or changed
  std::vector<int64_t> deletedList{};           // ids of rows to remove
};
RECORD(PurchaseHistoryList, ownerUID, purchaseHistoryList, deletedList)
