// Buys for real money: asks the platform's store, and has the billing server credit what was paid for.
//
// A purchase stays pending in the store until the billing server has accepted its receipt. If that fails, the
// store delivers it again in the next run, or when the player buys the product again. What another account of
// this device has paid for waits until its buyer comes to the shop.
#pragma once

#include "core/async/Singleton.h"
#include "device/store/PurchaseService.h"

#include <memory>

class JPNOSDKPurchasing : public Singleton<JPNOSDKPurchasing>, private PurchaseService::Listener {
 public:
  // GameMain hears of the products and their prices, once in a run.
  void Init(const std::vector<std::string>& productId);
  bool IsInitialized() const { return isInitialized_; }
  void BuyProduct(const std::string& productId);  // GameMain hears how it ends

  std::unique_ptr<PurchaseService> service;  // the platform's; without one, a free stand-in

 private:
  void OnInitialized() override;
  void OnInitializeFailed(const std::string& reason) override;
  void ProcessPurchase(const StoreProduct& product) override;
  void OnPurchaseFailed(const StoreProduct& product, const std::string& reason) override;
  Task HandlePurchaseValidateWWWRequest(StoreProduct product);

  bool isInitialized_ = false;
  std::vector<std::string> m_productList;
  std::vector<StoreProduct> ofOthers_;  // purchases that wait for their buyers
};
