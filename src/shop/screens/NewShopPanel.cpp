/*
 * Builds the item shop out of the charge shop rows: those whose ShopType is none become the tabs,
 * the rest are goods that belong to the tab with the same SubShopType. Setup picks a tab into
 * gData and lists the tabs, then UpdateShopListTween fills in goods, holdings and banner from
 * inside its tween and triggers the returned LCB. The goods side reads gData, so it has to be set
 * before a refresh. Once a second followTime compares onSale with the copy kept in listed and runs
 * Setup again when they differ.
 */
#include "shop/screens/NewShopPanel.h"

#include "assets/ButtonAddSound.h"
#include "data/store/DataManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "home/HomeSceneLink.h"
#include "home/HomeStatus.h"
#include "rewards/banners/EventBannerTexture.h"
#include "rewards/model/ButtonGiftItem.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/shop/offers.h"
#include "rules/shop/payment.h"
#include "shop/screens/NewShopPopUpPanel.h"
#include "shop/screens/OneNewShopItem.h"
#include "shop/screens/OneShop.h"
#include "shop/screens/OneShopUseHold.h"
#include "shop/screens/ShoppingMallPanel.h"
#include "ui/buttons/setClick.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/panels/HelpTweener.h"
#include "ui/widgets/captions.h"
#include "wire/master/shop.h"

#include <algorithm>

COMPONENT(NewShopPanel, BackButton, TitleLabel, ShopItemInf, ShopInf, BannerTexture, UseItemContainer,
          DataUpdateTween)

using Gift = GiftRelatedStaticFunc;

namespace {

// In the order in which they are shown.
template <class Condition>
List<ChargeShopDS> rowsWhere(Condition condition) {
  List<ChargeShopDS> rows;
  for (const auto& row : DataManager::instance()->GetChargeShopDataList())
    if (condition(*row)) rows.push_back(row);
  // The sort is stable, so rows with an equal DisplayOrder stay in the order of the data.
  std::ranges::stable_sort(rows, {}, [](const auto& row) { return row->DisplayOrder; });
  return rows;
}

List<ChargeShopDS> openShops() {
  return rowsWhere([](const ChargeShopDS& row) {
    // A tab needs a SubShopType other than 0, which leaves 0 free to mean "no particular sub-shop"
    // in Setup.
    return row.ShopType == ChargeShopCommon::none && row.SubShopType != 0 &&
           ChargeShopCommon::isStackItemVaildToBuy(row);
  });
}

List<ChargeShopDS> goodsOf(const ChargeShopDS& shop) {
  return rowsWhere([&](const ChargeShopDS& row) {
    // Goods are tested with the "to show" check, whereas tabs must pass the "to buy" check.
    return row.ShopType != ChargeShopCommon::none && row.SubShopType == shop.SubShopType &&
           ChargeShopCommon::isStackItemVaildToShow(row);
  });
}

template <class Condition>
int32_t indexOf(const List<ChargeShopDS>& rows, Condition condition) {  // or 0
  // A miss and an empty list both give 0, so a caller that indexes with the result must first know
  // that the list has rows.
  const auto found = std::ranges::find_if(rows, [&](const auto& row) { return condition(*row); });
  return found == rows.end() ? 0 : static_cast<int32_t>(found - rows.begin());
}

void show(InfiniteListPopulator& list, const List<ChargeShopDS>& rows, int32_t start) {
  list.InitTableView(rows, start, start == 0);
}

}  // namespace

void NewShopPanel::OninitDo() {
  caption(TitleLabel, "[20069]");
  const auto& banner = BannerTexture->icon;
  BannerTexture->setSize(banner->width, banner->height);
  ShopInf->sayWhenEmpty(Localize::Get("[20703]"));
  ShopInf->rows<OneShop>([this](OneShop& tab, const Ptr<ChargeShopDS>& shop) {
    tab.Setup(shop);
    // Compared by ID, so the chosen tab is recognised even if gData and the row are different
    // objects.
    const bool isChosen = gData && gData->ID == shop->ID;
    tab.setSelected(isChosen);
    // Kept so that onShopClick can unmark this tab when another one is clicked.
    if (isChosen) preOneShop = &tab;
    setClick(tab.clickButton, this, [this, shop, tab = Ref<OneShop>(&tab)] { onShopClick(shop, tab); });
  });
  ShopItemInf->sayWhenEmpty(Localize::Get("[20704]"));
  ShopItemInf->rows<OneNewShopItem>([this](OneNewShopItem& row, const Ptr<ChargeShopDS>& goods) {
    row.Setup(goods);
    row.IconItem->onLongPressCB = [this, icon = row.IconItem] { showDetail(*icon); };
    setClick(row.clickButton, this, [this, goods] { NewShopPopUpPanel::Create(object())->Setup(goods); });
  });
}

void NewShopPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &NewShopPanel::removeThis);
  const auto banner = BannerTexture->component<engine::Button>();
  ButtonAddSound::addCancelBtnSound(banner)->clicked.add(this, &NewShopPanel::onBannerClick);
  // A purchase changes the limits, so the goods are listed anew at once, without the tween; -1
  // asks for no particular one.
  DataManager::PurchaseHistoryUpdateEvent.add(this, [this] { UpdateShopList(-1); });
  HelpDelayer::Instance()->SetTimeInterval_Safe(1, this, [this] { followTime(); });
  HomeStatus::MenuEvent.add(this, &NewShopPanel::HidePanelM);
}

void NewShopPanel::noretActionDo() { ShoppingMallPanel::ShowPanel(); }

// --- the sub-shops ---

LCB NewShopPanel::Setup(int32_t defShopType, int32_t defGoodsID) {
  const List<ChargeShopDS> shops = openShops();
  int32_t start = 0;
  // A tab that is already chosen is kept, and defShopType counts for nothing then. Otherwise an
  // unknown type, such as the 0 that followTime passes, matches no tab and falls back to the
  // first. With no open shop gData stays null.
  if (!gData && !shops.empty()) {
    start = indexOf(shops, [=](const ChargeShopDS& shop) { return shop.SubShopType == defShopType; });
    gData = shops[static_cast<size_t>(start)];
  }
  show(*ShopInf, shops, start);
  return UpdateShopListTween(defGoodsID);
}

void NewShopPanel::gotoShopItem(int32_t id) {
  const auto goods = ChargeShopCommon::findChargeShopItemByID(id);
  if (!goods) return;
  // Without this reset Setup would keep the present tab and ignore the sub-shop in which the goods
  // are sold.
  gData = nullptr;
  Setup(goods->SubShopType, id);
}

LCB NewShopPanel::SwapShop(const Ptr<ChargeShopDS>& shopDS, int32_t defGoods) {
  gData = shopDS;
  return UpdateShopListTween(defGoods);
}

void NewShopPanel::onShopClick(const Ptr<ChargeShopDS>& row, const Ref<OneShop>& tab) {
  SwapShop(row, -1);
  // Unmark first, then mark: a click on the tab that is already chosen has preOneShop equal to
  // tab, and the other order would leave it unmarked.
  if (preOneShop) preOneShop->setSelected(false);
  tab->setSelected(true);
  preOneShop = tab;
}

void NewShopPanel::updateBanner() {
  if (gData) BannerTexture->setImg(gData->PicName, false);
}

void NewShopPanel::onBannerClick() {
  if (gData && !gData->WebLink.empty()) HomeSceneLink::showAnnouncement(gData->WebLink, [] {});
}

// --- the goods ---

LCB NewShopPanel::UpdateShopListTween(int32_t defGoods) {
  LCB listed = LCB::make();
  // The tween may call back after the panel is gone, hence the check of self. The LCB is triggered
  // either way, so whoever waits for it goes on. Here `listed` is the local LCB, which hides the
  // member of that name.
  DataUpdateTween->PlayPingPongReverse([self = Ref<NewShopPanel>(this), defGoods, listed] {
    if (self) {
      self->UpdateShopList(defGoods);
      self->updateBanner();
    }
    listed->Trigger();
  });
  return listed;
}

void NewShopPanel::UpdateShopList(int32_t defGoods) {
  // Recorded before the early return, so that followTime has something to compare with even when
  // no tab is chosen.
  listed = onSale();
  if (!gData) return;
  const List<ChargeShopDS> goods = goodsOf(*gData);
  showHoldings(ChargeShopCommon::getPricesFromShopItems(goods));
  show(*ShopItemInf, goods, indexOf(goods, [=](const ChargeShopDS& row) { return row.ID == defGoods; }));
}

// The tabs and the goods of the chosen one, with the purchases left.
std::vector<std::pair<int32_t, int64_t>> NewShopPanel::onSale() const {
  std::vector<std::pair<int32_t, int64_t>> rows;
  // Tabs have no limit to compare, so they carry 0; they still count by their ID and their place
  // in the order.
  for (const auto& shop : openShops()) rows.emplace_back(shop->ID, 0);
  if (!gData) return rows;
  for (const auto& goods : goodsOf(*gData))
    rows.emplace_back(goods->ID, ChargeShopCommon::getRemainingLimit(*goods, false));
  return rows;
}

// Offers begin and end while the player looks, and limits begin anew at midnight.
void NewShopPanel::followTime() {
  // IDs, order and remaining purchases all take part: goods 12 going from (12, 0) to (12, 5) as
  // its limit begins anew rebuilds the lists although no row came or went.
  if (onSale() == listed) return;
  // A chosen tab that has closed is dropped here, which lets Setup move to the first open one. A
  // tab that is still open stays in gData and is kept.
  if (gData && !ChargeShopCommon::isStackItemVaildToBuy(*gData)) gData = nullptr;
  Setup(gData ? gData->SubShopType : 0, -1);
}

// Items are told of in a window over the shop; the others have a whole screen. Who goes on from there leaves
// the shop for good.
void NewShopPanel::showDetail(ButtonGiftItem& goods) {
  const bool isWindow = goods.gData->type == Gift::StackItem;
  const auto leave = [] {
    const auto forGood = [](auto& screen) {
      screen->returnAction = [] {};
      screen->removeThis();
    };
    if (instance) forGood(instance);
    if (ShoppingMallPanel::instance) forGood(ShoppingMallPanel::instance);
  };
  // A window leaves the shop visible beneath it, so it gets empty actions; a whole screen gets the
  // two that hide the shop and show it again.
  const std::function<void()> hide = &HidePanel, show = &ShowPanel, nothing = [] {};
  goods.CommonLongPressAction(*object().parent(), isWindow ? nothing : hide, isWindow ? nothing : show, leave,
                              false);
}

// Given and bought diamonds always stand side by side.
void NewShopPanel::showHoldings(std::vector<TICU> kinds) {
  const auto has = [&](int64_t type) { return std::ranges::find(kinds, type, &TICU::type) != kinds.end(); };
  // True when exactly one of the two is there. If only PaidMoney pays, FreeMoney is added with id
  // 1, and the other way round; with both or neither nothing is added.
  if (has(Gift::FreeMoney) != has(Gift::PaidMoney))
    kinds.emplace_back(has(Gift::FreeMoney) ? Gift::PaidMoney : Gift::FreeMoney, 1, 0, 0);
  // Sorted by type, then id, so that the comparison below does not depend on the order in which
  // the goods named their prices.
  std::ranges::sort(kinds, {}, [](const TICU& kind) { return std::pair(kind.type, kind.id); });
  // For the same kinds the widgets are left standing; they follow changes of the amounts by
  // themselves, see OneShopUseHold.
  if (kinds == prePrices) return;
  for (const auto& holding : UseItemContainer->object().children()) holding->destroyNow();
  for (const TICU& kind : kinds) OneShopUseHold::Create(UseItemContainer->object())->Setup(kind, true);
  UseItemContainer->place();
  prePrices = kinds;
}
