// What a platform's store offers: a list of products, and purchases for real money.
//
// A purchase that was paid for is delivered to the listener again and again, in later runs, too, until
// somebody finishes it. So nobody pays for nothing.
#pragma once

#include <functional>
#include <string>
#include <vector>

struct StoreProduct {
  std::string id, storeSpecificId;
  bool availableToPurchase = true;
  std::string localizedPrice{}, isoCurrencyCode{};  // as the store writes the price for the player
  std::string receipt{}, buyer{};                   // of a purchase
};

class PurchaseService {
 public:
  struct Listener {
    virtual ~Listener() = default;
    virtual void OnInitialized() = 0;
    virtual void OnInitializeFailed(const std::string& reason) = 0;
    virtual void ProcessPurchase(const StoreProduct& product) = 0;  // is paid for
    virtual void OnPurchaseFailed(const StoreProduct& product, const std::string& reason) = 0;
  };
  virtual ~PurchaseService() = default;

  // All products can be bought any number of times. The listener outlives the service.
  virtual void initialize(Listener& listener, const std::vector<std::string>& productIds) = 0;
  virtual const std::vector<StoreProduct>& products() const = 0;  // once it is initialised
  virtual void purchase(const std::string& productId, const std::string& buyer) = 0;
  virtual void finish(const StoreProduct& product) = 0;  // what was paid for has arrived
};
