// What a purchase costs. The client shows by this rule what the server charges by it.
#pragma once

#include <cstdint>

struct ChargeShopDS;

namespace ChargeShopCommon {

enum PriceType : int32_t {
  NULL_PRICE,
  TPRICE,       // diamonds, given ones first
  ONLY_TRPICE,  // bought diamonds alone
  F_PRICE,      // friend points
  SWAPITEMID,
  HKD,  // real money
  PVP_POINT,
  CASH,
  PRICE_ResourceC,
  PRICE_ResourceS
};

struct Price {
  int64_t paid = 0, free = 0;  // diamonds
  int64_t item = 0;            // a stack item, or below 0 the GiftType of a currency
  int64_t count = 0;           // of that item or currency
};

// Of the whole purchase, for somebody who has so many given diamonds and so many of the row's SwapItemID. An
// item that the row also takes goes before diamonds if there is enough of it.
Price priceOf(const ChargeShopDS& row, int64_t times, int64_t freeMoney, int64_t swapItems);

}  // namespace ChargeShopCommon
