/*
 * Connects the shop screen, the platform's store and the billing server. Init hands the product
 * ids to the store, whose answer becomes the inventory reply. BuyProduct starts a purchase, which
 * comes back through ProcessPurchase, just as leftovers from earlier runs do, and is then posted
 * to the billing server. Only after that request has gone through without an error is the purchase
 * finished in the store and success reported. Purchases of another account are parked in ofOthers_
 * until a later Init.
 */
#include "device/store/JPNOSDKPurchasing.h"

#include "core/Common.h"
#include "core/Debug.h"
#include "data/persist/ConfigData.h"
#include "data/store/DataManager.h"
#include "device/EditionReplies.h"
#include "device/publisher/ZentraSDKManager.h"
#include "device/store/FreeStore.h"
#include "engine/http/Http.h"
#include "engine/system/folders.h"
#include "net/CJSONConvet.h"
#include "ui/panels/ScreenManager.h"
#include "wire/player/account.h"

#include <algorithm>

COMPONENT(JPNOSDKPurchasing)

namespace {

constexpr const char* verified = "1";
void report(const std::string& outcome) { EditionReplies().HandleJPPurchaseReply(outcome); }
void reportFailure() { report(""); }

// An account of one of the servers.
std::string player() {
  // The server is part of the key because a UID alone need not be unique across servers: account
  // 42 on server 3 is "3/42". Without an account the number is 0.
  const auto account = DataManager::instance()->accountData();
  return std::to_string(Common::serverID) + "/" + std::to_string(account ? account->UID : 0);
}

// The account is the one logged in now. That is the buyer whenever the store names one, since
// ProcessPurchase sets the purchases of others aside first.
engine::FormFields formOf(const StoreProduct& product) {
  const auto account = DataManager::instance()->accountData();
  return {{"serverID", std::to_string(Common::serverID)},
          {"acctId", std::to_string(account ? account->UID : 0)},
          {"productID", product.id},
          {"receiptData", product.receipt},
          {"currency", product.isoCurrencyCode},
          {"amount", product.localizedPrice},
          {"platform", Common::appPlatform}};
}

}  // namespace

void JPNOSDKPurchasing::Init(const std::vector<std::string>& productId) {
  if (isInitialized_) {
    // The list is emptied before the loop, because ProcessPurchase puts back what still belongs to
    // somebody else. With one purchase for this player and one for another, the first is processed
    // and the second waits again.
    for (const StoreProduct& product : std::exchange(ofOthers_, {})) ProcessPurchase(product);
    return;
  }
  // A service that the platform has put in place earlier is kept.
  if (!service) service = std::make_unique<FreeStore>(engine::configFolder() + "/purchases.json");
  // Must be set before initialize: FreeStore delivers old purchases during that call, and
  // ProcessPurchase would turn them down as unrecognized if the list were still empty.
  m_productList = productId;
  service->initialize(*this, productId);
}

void JPNOSDKPurchasing::OnInitialized() {
  isInitialized_ = true;
  List<JPInventory> inventory;
  for (const StoreProduct& product : service->products())
    inventory.push_back(make<JPInventory>({product.id, product.localizedPrice}));
  EditionReplies().HandleJPGetInventoryReply(CJSONConvet::SerializeObject(inventory));
  ScreenManager::instance()->HideLoading(0);
}

// isInitialized_ stays false, so BuyProduct keeps refusing, and the next Init asks the store anew.
void JPNOSDKPurchasing::OnInitializeFailed(const std::string& reason) {
  Debug::LogError("OnInitializeFailed InitializationFailureReason:", reason);
  ScreenManager::instance()->HideLoading(0);
}

// A refusal here is reported like a failed purchase, so that whoever waits for the outcome gets
// one.
void JPNOSDKPurchasing::BuyProduct(const std::string& productId) {
  if (!IsInitialized()) {
    Debug::LogError("BuyProductID FAIL. Not initialized.");
    return reportFailure();
  }
  const auto& products = service->products();
  const auto product = std::ranges::find(products, productId, &StoreProduct::id);
  if (product == products.end() || !product->availableToPurchase) {
    Debug::LogError(
        "BuyProductID: FAIL. Not purchasing product, either is not found or is not available for "
        "purchase");
    return reportFailure();
  }
  Debug::Log("Purchasing product asychronously: '", productId, "'");
  // The store returns this key as the buyer of the purchase, and ProcessPurchase compares it with
  // the player of that moment.
  service->purchase(productId, player());
}

void JPNOSDKPurchasing::OnPurchaseFailed(const StoreProduct& product, const std::string& reason) {
  Debug::LogError("OnPurchaseFailed: FAIL. Product: '", product.storeSpecificId,
                  "', PurchaseFailureReason: ", reason);
  reportFailure();
}

void JPNOSDKPurchasing::ProcessPurchase(const StoreProduct& product) {
  // A purchase without a buyer counts as the current player's. One that is set aside here gets no
  // reply, as this player did not ask for it.
  if (!product.buyer.empty() && product.buyer != player()) return ofOthers_.push_back(product);
  if (std::ranges::find(m_productList, product.id) == m_productList.end()) {
    Debug::LogError("ProcessPurchase: FAIL. Unrecognized product: '", product.id, "'");
    return reportFailure();  // it stays pending: the next version may know it
  }
  run(HandlePurchaseValidateWWWRequest(product));
  ZentraSDKManager::Instance()->PurchaseReport(product.id, product.localizedPrice, product.isoCurrencyCode);
}

// Takes the product by value, because the coroutine goes on after the caller's reference may be
// gone.
Task JPNOSDKPurchasing::HandlePurchaseValidateWWWRequest(StoreProduct product) {
  const auto transfer =
      engine::httpPost(ConfigData::Instance()->Get("[PURCHASE_VERIFY_URL]"), formOf(product));
  co_await transfer->finished();
  if (!transfer->error().empty()) {
    // finish is left out on this path, which is what keeps the purchase pending in the store.
    Debug::LogError("HandlePurchaseValidateWWWRequest error: \n", transfer->error());
    co_return reportFailure();
  }
  // Finished before the reply, so that buying the product again right after it starts a new
  // purchase and does not bring back this one.
  service->finish(product);
  report(verified);
}
