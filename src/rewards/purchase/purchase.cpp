/*
 * Sends purchases to the server one at a time and hands on what comes back. A single listener
 * tells an awaited reply from a late one: both fire `purchased`, but then the awaited one goes to
 * the caller's `once`, while the late one shows its goods in a panel.
 */
#include "rewards/purchase/purchase.h"

#include "core/Debug.h"
#include "net/NetworkManager.h"
#include "rewards/model/ItemGotPanel.h"
#include "ui/panels/Asking.h"
#include "ui/panels/screens.h"
#include "wire/player/mail.h"
#include "wire/player/purchases.h"

#include <utility>

namespace {

class Purchase : public engine::Tracked {
 public:
  Purchase() {
    NetworkManager::DrawPurchaseRequestReplyEvent.add(
        this,
        [this](int32_t result, List<GiftData> goods, const Ptr<GiftData>&, const List<GiftData>& specials) {
          // A reply that is neither awaited nor late is dropped before `purchased` can fire.
          const bool isAwaited = asking.answered();
          if (!isAwaited && !asking.cameLate()) return;
          ChargeShopCommon::purchased(result);
          if (isAwaited) {
            // `once` is emptied before the call, so a reply that buys again from inside does not
            // lose the callback it has just stored.
            if (const auto tell = std::exchange(once, nullptr)) tell(result);
          } else {
            goods.insert(goods.end(), specials.begin(), specials.end());
            showLate(goods);
          }
        });
  }
  void send(int32_t row, int32_t count, ChargeShopCommon::PurchaseReply reply, std::function<void()> failed) {
    // The refused caller fails at once, and the callbacks of the purchase under way stay
    // untouched.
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
  // What was paid for came after all, when nobody expected it any more. The item shop tells it itself.
  static void showLate(const List<GiftData>& goods) {
    if (!goods.empty() && screens::home() && !screens::shown("NewShopPopUpPanel"))
      ItemGotPanel::Create(*screens::home())->setupList(goods, {});
  }

  Asking asking;
  ChargeShopCommon::PurchaseReply once;
};

}  // namespace

void ChargeShopCommon::purchase(int32_t row, int32_t count, PurchaseReply once,
                                std::function<void()> failed) {
  // Made at the first call, so the listener stands before the first request goes out.
  static Purchase one;
  one.send(row, count, std::move(once), std::move(failed));
}
