/*
 * Keeps the latest product list of each of three publishers and matches them to shop rows.
 * followStore subscribes to the replies; each new list replaces the old one before onPrices lets
 * the screen redraw, so recordOf already finds the new data there.
 */
#include "shop/store/StorePrices.h"

#include "device/EditionReplies.h"
#include "wire/master/shop.h"

#include <algorithm>

namespace {

template <class Product>
Ptr<Product> productOf(const ChargeShopDS& row, const List<Product>& list) {
  // The first record with the row's product ID counts; if there is none, the result is null.
  const auto found =
      std::ranges::find(list, row.IapProductID, [](const auto& one) { return one->productID; });
  return found == list.end() ? Ptr<Product>() : *found;
}

}  // namespace

void StorePrices::updatePriceWithRealData(const List<TMInventory>& list) {
  glist = list;
  onPrices();
}
void StorePrices::updatePriceWithRealData(const List<KOVAInventory>& list) {
  wlist = list;
  onPrices();
}
void StorePrices::updatePriceWithRealData(const List<JPInventory>& list) {
  jplist = list;
  onPrices();
}

void StorePrices::followStore(engine::Tracked* self) {
  // The generic lambda lets the type of the list choose the overload.
  const auto take = [this](const auto& list) { updatePriceWithRealData(list); };
  EditionReplies::onTMGetInventoryReplyEvent.add(self, take);
  EditionReplies::onKOVAGetInventoryReplyEvent.add(self, take);
  EditionReplies::onJPGetInventoryReplyEvent.add(self, take);
}

ChargeShopCommon::StoreRecord StorePrices::recordOf(const ChargeShopDS& row) const {
  return {productOf(row, glist), productOf(row, wlist), productOf(row, jplist)};
}
