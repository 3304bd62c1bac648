/*
 * Shows the AddValueAndroidIOS offers as a scrolling grid of OneGoldItem rows, beside buttons that
 * open configured addresses. setupGoldList destroys and rebuilds all rows, first on opening and
 * again whenever the purchase history or account data changes. Each row receives its offer
 * together with the store record that recordOf finds for it. onLateStep derives the arrows from
 * the scroll position, and gotoShopID scrolls to one offer.
 */
#include "shop/store/ChargeShopPanel.h"

#include "assets/ButtonAddSound.h"
#include "data/persist/ConfigData.h"
#include "data/store/DataManager.h"
#include "device/publisher/ZentraSDKManager.h"
#include "engine/system/device.h"
#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/PanelSpring.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "home/HomeStatus.h"
#include "rules/shop/offers.h"
#include "shop/screens/ShoppingMallPanel.h"
#include "shop/store/OneGoldItem.h"
#include "ui/panels/ScreenManager.h"
#include "ui/scenes/GameManager.h"
#include "ui/widgets/captions.h"
#include "wire/master/shop.h"

#include <algorithm>

COMPONENT(ChargeShopPanel, gridObject, dragPanel, TitleLabel, BackButton, BusinessTradeButton,
          FundTradeButton, DiamondTermsButton, maskGO, upArrow, downArrow, gotoShopID)
SCREEN(ChargeShopPanel, bool)

namespace {

List<ChargeShopDS> getSortedList() {
  List<ChargeShopDS> rows;
  for (const auto& row : ChargeShopCommon::getAllVaildChargeShopItem())
    if (row->ItemType == static_cast<int32_t>(ChargeShopCommon::ChargeShopItemType::AddValueAndroidIOS))
      rows.push_back(row);
  std::ranges::sort(rows, {}, [](const auto& row) { return row->ID; });
  return rows;
}

}  // namespace

Ref<ChargeShopPanel> ChargeShopPanel::Create(Object& parent, bool needMask) {
  // The caller gets null while a store is already open, and that store's mask stays as it was.
  if (instance) return nullptr;
  const auto store = BaseUIPanel::Create(parent);
  store->maskGO->setActive(needMask);
  return store;
}

void ChargeShopPanel::OninitDo() {
  caption(TitleLabel, "[20070A]");
  caption(BusinessTradeButton, "[ChargeShopPanel0001]");
  caption(FundTradeButton, "[ChargeShopPanel0002]");
  caption(DiamondTermsButton, "[ChargeShopPanel0003]");
  followStore(this);
  setupGoldList();
  // Asked for after the rows are built, so the list does not wait for the store's answer.
  ZentraSDKManager::Instance()->GetInventory(ChargeShopCommon::GetAllIapProduct());
  ScreenManager::instance()->HideLoading(0);
}

void ChargeShopPanel::onFirstActive() {
  const auto opens = [this](const Ref<engine::Button>& button, const char* address) {
    // The address is looked up at the click, not here. Capturing the bare pointer is fine because
    // the keys are string literals.
    ButtonAddSound::addNormalBtnSound(button)->clicked.add(
        this, [address] { engine::openAddress(ConfigData::Instance()->Get(address)); });
  };
  opens(BusinessTradeButton, "[BUSINESS_TRADE_URL]");
  opens(FundTradeButton, "[FUND_TRADE_URL]");
  opens(DiamondTermsButton, "[DIAMOND_URL]");
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &ChargeShopPanel::removeThis);
  DataManager::PurchaseHistoryUpdateEvent.add(this, &ChargeShopPanel::setupGoldList);
  DataManager::AccountDataUdatedEvent.add(this, &ChargeShopPanel::setupGoldList);
  HomeStatus::MenuEvent.add(this, &ChargeShopPanel::HidePanelM);
  // What it may stand under outlives the scenes.
  GameManager::OnScenceChanged.add(this,
                                   [this](GameManager::Scenes, GameManager::Scenes) { object().destroy(); });
}

void ChargeShopPanel::noretActionDo() { ShoppingMallPanel::ShowPanel(); }

// --- the list ---

void ChargeShopPanel::onLateStep() {
  // Compares the list's bounds with the visible area; y grows upwards, so `y` is the lower edge.
  // One unit of tolerance keeps the arrows from flickering at the ends: with the visible top at
  // 100, a list top of 101 shows no arrow, 102 does.
  const engine::Rect all = dragPanel->bounds(), seen = dragPanel->panel()->clipRect();
  upArrow->object().setActive(all.top() > seen.top() + 1);
  downArrow->object().setActive(all.y < seen.y - 1);
}

void ChargeShopPanel::setupGoldList() {
  Object& table = gridObject->object();
  // The old rows must go at once; if they lingered, the grid would place them and the bounds would
  // include them.
  for (const auto& row : table.children()) row->destroyNow();
  for (const auto& row : getSortedList()) OneGoldItem::Create(table)->setup(row, recordOf(*row));
  // The layer is set after the rows exist, so that they take it over too.
  table.setLayer(object().layer);
  // The order matters: the rows are placed, the cached bounds dropped, and only then is the list
  // pulled back within its limits.
  gridObject->place();
  dragPanel->invalidateBounds();
  dragPanel->restrictWithinBounds(true);
}

Ref<OneGoldItem> ChargeShopPanel::rowOf(int32_t shopid) const {
  // `true` includes inactive rows in the search.
  for (const auto& row : gridObject->object().componentsInChildren<OneGoldItem>(true))
    if (row->g_data->ID == shopid) return row;
  return nullptr;
}

// The list may be made anew in the meantime.
void ChargeShopPanel::gotoShopID(int32_t shopid) {
  HelpDelayer::Instance()->SafeDelayDo(this, 0.2f, [this, shopid] {
    if (const auto row = rowOf(shopid)) {
      // Rows lie below the grid's origin, so the sign is turned: a row at y -300 gives a target of
      // 300, which lifts the list by that much. If the offer is not listed, nothing moves.
      const float way = -row->object().localPosition().y;
      engine::PanelSpring::start(dragPanel->object(), {0, way, 0});
    }
  });
}
