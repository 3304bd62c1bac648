// Stands in where no platform sells anything: it has every product, and charges nothing.
//
// Purchases that are not finished yet lie in a file among the settings.
#pragma once

#include "device/store/PurchaseService.h"
#include "engine/core/Ref.h"
#include "wire/record.h"

struct FreePurchase {
  Text productID{}, transaction{}, buyer{};
};
RECORD(FreePurchase, productID, transaction, buyer)  // also the form of its receipts

class FreeStore : public PurchaseService, public engine::Tracked {
 public:
  explicit FreeStore(std::string file);

  void initialize(Listener& listener, const std::vector<std::string>& productIds) override;
  const std::vector<StoreProduct>& products() const override { return products_; }
  void purchase(const std::string& productId, const std::string& buyer) override;  // asks the player first
  void finish(const StoreProduct& product) override;

 private:
  const StoreProduct* find(const std::string& productId) const;
  void take(const StoreProduct& product, const std::string& buyer);
  void deliver(const FreePurchase& purchase);
  void keep() const;

  std::string file_;
  Listener* listener_ = nullptr;
  std::vector<StoreProduct> products_;
  List<FreePurchase> unfinished_;
};
