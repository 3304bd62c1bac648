/*
 * Plays the part of a shop with a confirmation box instead of a payment. A confirmed purchase is
 * recorded, saved and handed to the listener, and it stays in unfinished_ until the listener calls
 * finish with the same receipt. Whatever is left there is delivered again at the next initialize,
 * or when the same buyer asks for the same product. initialize must come before purchase, because
 * it sets the listener and the products.
 */
#include "device/store/FreeStore.h"

#include "core/Debug.h"
#include "core/texts/Localize.h"
#include "engine/crypto/digest.h"
#include "engine/crypto/encoding.h"
#include "engine/fields/json.h"
#include "engine/system/files.h"
#include "ui/panels/SimpleMessageBoxPanel.h"

#include <algorithm>

FreeStore::FreeStore(std::string file) : file_(std::move(file)) {
  const auto stored = engine::readFile(file_);
  if (!stored) return;
  // An unreadable file is logged and not passed on as an error, so the shop can still be opened.
  try {
    engine::fromJson(*stored, unfinished_);
  } catch (const std::exception& error) {
    Debug::LogError("unfinished purchases are lost: ", error.what());
  }
}

void FreeStore::initialize(Listener& listener, const std::vector<std::string>& productIds) {
  listener_ = &listener;
  products_.clear();
  // An id that is listed twice gives one product, since find already sees those added before.
  for (const std::string& id : productIds)
    if (!find(id))
      products_.push_back({.id = id, .storeSpecificId = id, .localizedPrice = "0", .isoCurrencyCode = "XXX"});
  // Comes before the old purchases, so that the listener knows the products when the first one
  // arrives.
  listener.OnInitialized();
  const List<FreePurchase> paid = unfinished_;  // some may be finished at once
  for (const auto& purchase : paid) deliver(*purchase);
}

const StoreProduct* FreeStore::find(const std::string& productId) const {
  const auto found = std::ranges::find(products_, productId, &StoreProduct::id);
  return found == products_.end() ? nullptr : &*found;
}

void FreeStore::purchase(const std::string& productId, const std::string& buyer) {
  const StoreProduct* const product = find(productId);
  if (!product) return;
  // The same buyer already has this product unfinished: it is delivered again without a new
  // question or a second record.
  const auto paid = std::ranges::find_if(unfinished_, [&](const auto& purchase) {
    return purchase->productID == product->id && purchase->buyer == buyer;
  });
  // Delivers a copy, because the listener may call finish at once, which erases the stored record.
  if (paid != unfinished_.end()) return deliver(FreePurchase(**paid));
  SimpleMessageBoxPanel::Create(Localize::Get("[FREE_STORE]"), SimpleMessageBoxPanel::OK_CANCEL)
      ->setOKDo(this, [this, wanted = *product, buyer] { take(wanted, buyer); })
      ->setCancelDo(this,
                    [this, wanted = *product] { listener_->OnPurchaseFailed(wanted, "UserCancelled"); });
}

void FreeStore::take(const StoreProduct& product, const std::string& buyer) {
  // The random transaction, 32 hex digits from 16 bytes, makes two purchases of one product differ
  // in their receipts, which finish relies on.
  const auto bought = make<FreePurchase>(
      {.productID = product.id, .transaction = engine::toHex(engine::randomBytes(16)), .buyer = buyer});
  unfinished_.push_back(bought);
  // Saved before delivery, so that a run that ends in between still finds the purchase next time.
  keep();
  deliver(*bought);
}

void FreeStore::deliver(const FreePurchase& purchase) {
  // A purchase from an earlier run may name a product that is no longer listed; it is then
  // delivered with its id alone.
  StoreProduct product{.id = purchase.productID, .storeSpecificId = purchase.productID};
  if (const StoreProduct* const listed = find(purchase.productID)) product = *listed;
  product.receipt = engine::toJson(purchase);
  product.buyer = purchase.buyer;
  listener_->ProcessPurchase(product);
}

void FreeStore::finish(const StoreProduct& product) {
  // The receipt is the record's whole JSON text, so it must come back unchanged; one that matches
  // nothing removes nothing.
  erase_if(unfinished_, [&](const auto& purchase) { return engine::toJson(*purchase) == product.receipt; });
  keep();
}

void FreeStore::keep() const {
  // Mode 0600 lets only the file's owner read and write it.
  if (const auto error = engine::writeFile(file_, engine::toJson(unfinished_), 0600))
    Debug::LogError("unfinished purchases cannot be kept: ", error.message());
}
