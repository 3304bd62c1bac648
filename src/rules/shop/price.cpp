/*
 * Chooses what a row is paid with from the numbers handed in, without reading the store: a
 * currency or item fixed by PriceType, else the swap item if there is enough, else diamonds.
 */
#include "rules/shop/price.h"

#include "rules/GiftKinds.h"
#include "wire/master/shop.h"

#include <algorithm>

namespace ChargeShopCommon {

Price priceOf(const ChargeShopDS& row, int64_t times, int64_t freeMoney, int64_t swapItems) {
  using Gift = GiftKinds;
  const int64_t price = row.price * times;
  const Price inItems{.item = row.SwapItemID, .count = row.SwapItemCount * times};
  const auto in = [price](Gift::GiftType currency) { return Price{.item = -currency, .count = price}; };
  switch (row.PriceType) {
    case F_PRICE:
      return in(Gift::FriendPoint);
    case PVP_POINT:
      return in(Gift::PVP_POINT);
    case CASH:
      return in(Gift::Cash);
    case PRICE_ResourceC:
      return in(Gift::ResourceC);
    case PRICE_ResourceS:
      return in(Gift::ResourceS);
    case SWAPITEMID:
      return inItems;
    default:
      break;
  }
  // At 5 items a purchase, two purchases need 10; with 9 the row falls back on its diamond price,
  // never on a mix.
  if (inItems.item != 0 && inItems.count != 0 && swapItems >= inItems.count) return inItems;
  if (row.PriceType == ONLY_TRPICE) return {.paid = price};
  if (row.PriceType != TPRICE) return {};
  // A price of 100 with 30 given diamonds leaves 70 to the bought ones.
  const int64_t given = price < 1 ? 0 : std::min(price, freeMoney);
  return {.paid = price - given, .free = given};
}

}  // namespace ChargeShopCommon
