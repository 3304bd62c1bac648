// What the store of this edition says of its products, for the screens that show its prices. Each publisher
// has records of its own.
#pragma once

#include "device/publisher/records.h"
#include "shop/screens/priceDisplay.h"

class StorePrices {
 public:
  void updatePriceWithRealData(const List<TMInventory>& list);
  void updatePriceWithRealData(const List<KOVAInventory>& list);
  void updatePriceWithRealData(const List<JPInventory>& list);

 protected:
  virtual ~StorePrices() = default;
  virtual void onPrices() = 0;
  void followStore(engine::Tracked* self);
  ChargeShopCommon::StoreRecord recordOf(const ChargeShopDS& row) const;

 private:
  List<TMInventory> glist;
  List<KOVAInventory> wlist;
  List<JPInventory> jplist;
};
