/*
 * Shows the bundles on sale as pages and buys the one in view. setupByG builds the list and hands
 * it to pages, whose onSelect sets nowGoods, and the button's price follows from that. A purchase
 * goes either to the store's SDK or to the game server. For the server, isBuying marks the wait:
 * it holds back rebuilding of the list and tells this panel's reply from others.
 */
#include "shop/screens/ShopSetPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "data/persist/PostDSManager.h"
#include "data/store/DataManager.h"
#include "device/publisher/ZentraSDKManager.h"
#include "engine/system/Preferences.h"
#include "engine/text/deviceTime.h"
#include "home/HomeSceneLink.h"
#include "home/HomeStatus.h"
#include "net/NetworkManager.h"
#include "rewards/purchase/ChargeShopCommon.h"
#include "rules/shop/offers.h"
#include "rules/shop/price.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/widgets/captions.h"
#include "wire/master/shop.h"
#include "wire/player/account.h"
#include "wire/player/mail.h"

#include <algorithm>

COMPONENT(ShopSetPanel, titleCaption, rejectCaption, BackButton, pages, buyButton, rejectCheckBox)
SCREEN(ShopSetPanel)

using namespace ChargeShopCommon;

namespace {

constexpr const char *lastDisplay = "ShopSetLastDisplay", *isRejected = "ShopSetReject";

void thank() { SimpleMessageBoxPanel::Create(Localize::Get("[M21065]"), SimpleMessageBoxPanel::OK_ONLY); }

// The device's local date as text; isWanted needs nothing more than to see whether it is the same
// day.
std::string today() { return engine::localNow().toText("yyyy/MM/dd"); }

List<ChargeShopDS> bundlesNow() {
  List<ChargeShopDS> rows;
  for (const auto& row : DataManager::instance()->GetChargeShopDataList())
    if (row->ShopType == Prize_Pack && isStackItemVaildToShow(*row)) rows.push_back(row);
  std::ranges::stable_sort(rows, {}, [](const auto& row) { return row->DisplayOrder; });
  return rows;
}

}  // namespace

bool ShopSetPanel::isWanted() {
  const engine::Preferences& kept = engine::preferences();
  // While the box is unticked this is true at each call; once it is ticked, it is true until the
  // panel has been opened on the present day.
  return kept.getInt(isRejected) == 0 || kept.getText(lastDisplay) != today();
}

void ShopSetPanel::OninitDo() {
  // Written whenever the panel opens, by hand or by itself, so either way counts as today's
  // display.
  engine::preferences().setText(lastDisplay, today());
  engine::preferences().save();
  rejectCheckBox->setEnable(engine::preferences().getInt(isRejected) == 1);
  caption(titleCaption, "[20671]");
  caption(rejectCaption, "[20680]");
  // Both callbacks are in place before setupByG below shows the pages.
  pages->onSelect = [this](const Ptr<ChargeShopDS>& offer) {
    nowGoods = offer;
    updateGachaPrice();
  };
  pages->onTap = [this](const Ptr<ChargeShopDS>& offer) { OnBannerClick(offer); };
  ZentraSDKManager::Instance()->GetInventory(GetAllIapProduct());
  setupByG();
}

void ShopSetPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &ShopSetPanel::removeThis);
  ButtonAddSound::addNormalBtnSound(&buyButton->button())->clicked.add(this, &ShopSetPanel::onBuyClick);
  rejectCheckBox->component<engine::Button>()->clicked.add(this, [this] { onRejectChange(); });
  DataManager::PurchaseHistoryUpdateEvent.add(this, &ShopSetPanel::setupByG);
  HelpDelayer::Instance()->SetTimeInterval_Safe(1, this, [this] {  // offers begin and end meanwhile
    // A list that has not changed is left alone, so the pages are not rebuilt every second.
    if (bundlesNow() != bundles) setupByG();
  });
  followStore(this);
  NetworkManager::DrawPurchaseRequestReplyEvent.add(
      this, [this](int32_t result, const List<GiftData>& items, const Ptr<GiftData>&,
                   const List<GiftData>& specials) {
        // Either list having something in it counts as having received goods.
        onRequestCallback(result, !items.empty() || !specials.empty());
      });
  ZentraSDKManager::onPurchaseSuccess.add(this, [](bool isBought) {
    if (isBought) thank();
  });
  HomeStatus::MenuEvent.add(this, &ShopSetPanel::HidePanelM);
  // Hidden for as long as the panel exists; OnDestroyDo shows it again.
  HomeStatus::setShown(false);
}

void ShopSetPanel::OnDestroyDo() { HomeStatus::setShown(true); }

// Over the main menu, what was bought may have changed the tables.
void ShopSetPanel::noretActionDo() {
  HelpDelayer::Instance()->DelayDo(0.5f, [] {
    DataManager::instance()->PatchData();
    PostDSManager::Instance()->Patch();
  });
}

// --- offers ---

// What was bought is off the list before the shop hears of it.
void ShopSetPanel::setupByG() {
  // The purchase history may change before the reply arrives. The refresh skipped here is made up
  // for by onRequestCallback, which clears the flag and calls this again.
  if (isBuying) return;
  // Stored before the test for emptiness, so the check made every second finds an empty list
  // unchanged and does not open the message again and again.
  bundles = bundlesNow();
  if (bundles.empty()) {
    SimpleMessageBoxPanel::Create(Localize::Get("[M21063]"), SimpleMessageBoxPanel::OK_ONLY)
        ->setOKDo(this, &ShopSetPanel::removeThis);
    return;
  }
  // Looks for the offer in view by ID, so a rebuilt list stays on it: found as the third row it
  // gives page 2, and if it is gone or none was chosen, page 0.
  const auto same =
      std::ranges::find_if(bundles, [this](const auto& row) { return nowGoods && row->ID == nowGoods->ID; });
  pages->show(bundles, same == bundles.end() ? 0 : static_cast<int32_t>(same - bundles.begin()));
}

void ShopSetPanel::updateGachaPrice() const {
  if (!nowGoods) return;
  buyButton->show(*nowGoods, "TEN", {.record = recordOf(*nowGoods)});
  caption(buyButton->Caption, "[20672]");
}

void ShopSetPanel::onRejectChange() const {
  // lastEnableSetting still holds the state before this click, so its opposite is the new one.
  const bool isTicked = !rejectCheckBox->lastEnableSetting;
  rejectCheckBox->setEnable(isTicked);
  engine::preferences().setInt(isRejected, isTicked ? 1 : 0);
  engine::preferences().save();
}

void ShopSetPanel::OnBannerClick(const Ptr<ChargeShopDS>& row) {
  if (row->WebLink.empty() || !screens::has("AnnouncementPanel")) return;
  HidePanel();
  HomeSceneLink::showAnnouncement(row->WebLink, [] {
    ShowPanel();
    // The panel may be gone by the time the announcement closes; hiding the status then would
    // leave it hidden with no OnDestroyDo to come.
    if (instance) HomeStatus::setShown(false);
  });
}

// --- buying ---

void ShopSetPanel::onBuyClick() {
  if (!nowGoods || isBuying) return;
  // The list is checked once a second, so an offer may have ended just before the click.
  if (!isStackItemVaildToShow(*nowGoods)) {
    SimpleMessageBoxPanel::Create(Localize::Get("[M21075]"), SimpleMessageBoxPanel::OK_ONLY)
        ->setOKDo(this, &ShopSetPanel::removeThis);
    return;
  }
  // The row is captured, so turning the page or a rebuilt list does not change what the
  // confirmation buys.
  SimpleMessageBoxPanel::Create(Localize::Get("[M21064]", nowGoods->name), SimpleMessageBoxPanel::OK_CANCEL)
      ->setOKDo(this, [this, row = nowGoods] { buy(*row); });
}

void ShopSetPanel::buy(const ChargeShopDS& row) {
  // These are paid for through the store's SDK. isBuying stays false on this path, and the thanks
  // come from onPurchaseSuccess instead of onRequestCallback.
  if (row.PriceType == HKD) {
    const auto account = DataManager::instance()->accountData();
    ZentraSDKManager::Instance()->BuyItem(std::to_string(account->UID), std::to_string(Common::serverID),
                                          row.IapProductID, row.Desc, std::to_string(row.price),
                                          account->nickName, GetAllIapProduct());
    return;
  }
  // Set before the request, since onRequestCallback ignores a reply that finds it false.
  isBuying = true;
  // The callback may run after the panel is gone, hence the Ref and its check.
  purchase(row.ID, 0, {}, [self = Ref<ShopSetPanel>(this)] {
    if (self) self->isBuying = false;
  });
}

// Everybody hears of each purchase.
void ShopSetPanel::onRequestCallback(int32_t reqResult, bool hasItems) {
  // Reads and clears the flag in one step. A reply that this panel did not wait for ends here, and
  // clearing it now lets setupByG at the end do its work.
  if (!std::exchange(isBuying, false)) return;
  Debug::Log("gachaReq:", reqResult);
  // A failure is explained by the common handler; a success that brought nothing gets a message of
  // its own instead of thanks.
  if (reqResult != Purchase_Success)
    handlePurchaseResult(reqResult);
  else if (hasItems)
    thank();
  else
    ScreenManager::instance()->ShowMessage(Localize::Get("[20103]"), "no item got", OwnedAction(),
                                           OwnedAction());
  setupByG();
}
