/*
 * Sends purchases one at a time through a single shared object and hands the result code to
 * whoever asked.
 */
#include "shop/rules/purchase.h"

#include "core/Debug.h"
#include "net/NetworkManager.h"
#include "ui/panels/Asking.h"
#include "wire/player/purchases.h"

#include <utility>

namespace {

class Purchase : public engine::Tracked {
 public:
  Purchase() {
    NetworkManager::PurchaseRequestReplyEvent.add(
        this, [this](int32_t result, const List<GiftData>&, const Ptr<GiftData>&) {
          // The event is shared, so a reply that answers nothing asked here is dropped.
          if (!asking.answered()) return;
          // Emptied before the call, so the callback can start another purchase without losing its
          // new reply.
          if (const auto tell = std::exchange(once, nullptr)) tell(result);
        });
  }
  void send(int32_t row, int32_t count, ChargeShopCommon::PurchaseReply reply, std::function<void()> failed) {
    // A second request fails at once and leaves the waiting one's callbacks untouched.
    if (asking.isWaiting()) {
      if (failed) failed();
      return;
    }
    once = std::move(reply);
    asking.failed = std::move(failed);
    Debug::Log("buy item:", row);
    asking.send(make<RequestPurchase>({.shopItemID = row, .buyCount = count}));
  }

 private:
  Asking asking;
  ChargeShopCommon::PurchaseReply once;
};

}  // namespace

void ChargeShopCommon::purchase(int32_t row, int32_t count, PurchaseReply once,
                                std::function<void()> failed) {
  static Purchase one;
  one.send(row, count, std::move(once), std::move(failed));
}
