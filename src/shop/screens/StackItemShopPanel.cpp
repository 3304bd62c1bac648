/*
 * Lists the valid offers of one shop type and fills the details of the selected one. Create stores
 * the type and calls setupList, which sorts the offers, settles the selection and hands it to
 * onItemSelected. The selection is kept as an offer ID and looked up again for each use, so it
 * survives a rebuilt list. Buying passes through a count panel and a confirmation to
 * ChargeShopCommon::purchase, and a purchase history update runs setupList again.
 */
#include "shop/screens/StackItemShopPanel.h"

#include "assets/ButtonAddSound.h"
#include "data/store/DataManager.h"
#include "engine/ui/Picture.h"
#include "home/HomeStatus.h"
#include "rewards/items/ShopCntPanel.h"
#include "rewards/model/ButtonGiftItem.h"
#include "rewards/purchase/ChargeShopCommon.h"
#include "rewards/purchase/purchase.h"
#include "rules/shop/offers.h"
#include "rules/shop/payment.h"
#include "shop/screens/ShoppingMallPanel.h"
#include "shop/screens/priceDisplay.h"
#include "ui/buttons/setClick.h"
#include "ui/lists/InfiniteItemBehavior.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/marks.h"
#include "wire/master/shop.h"

#include <algorithm>

COMPONENT(StackItemShopPanel, titleLabel, DescLabel, TimeLimitLabel, CountLimitLabel, PriceLabel, PriceSpr,
          PriceTex, TimeLimitPar, CountLimitPar, IconItem, list, BackButton, BuyButton, TitleLabel,
          OwnedLabel, LimitCaption, HoldCaption, HoldLabel, HoldSpr, HoldTex, infoPart, plainBg, limitedBg)
SCREEN(StackItemShopPanel, int32_t)
COMPONENT(ButtonStackItem, nameLabel, normalBackground, statusSprite, limitedSprite, button)

Ref<StackItemShopPanel> StackItemShopPanel::Create(Object& parent, int32_t shopType) {
  const auto shop = BaseUIPanel::Create(parent);
  // The type must be set before setupList, because getSortedList filters by it and would otherwise
  // look for type 0.
  shop->nowShopType = shopType;
  shop->setupList();
  return shop;
}

void StackItemShopPanel::OninitDo() {
  caption(TitleLabel, "[20069]");
  caption(BuyButton, "[20071]");
  caption(LimitCaption, "[20105C003]");
  caption(HoldCaption, "[20070B]");
  list->sayWhenEmpty(Localize::Get("[20704]"));
  list->rows<ButtonStackItem>([this](ButtonStackItem& row, const Ptr<ChargeShopDS>& offer) {
    // Compares with selectedUID while the row is being filled, so a row made after the selection
    // still gets the right mark.
    row.setup(*offer, offer->ID == selectedUID);
    setClick(row.button, this, [this, id = offer->ID] { onItemSelected(id); });
  });
}

void StackItemShopPanel::onFirstActive() {
  followTime(*this);
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &StackItemShopPanel::removeThis);
  ButtonAddSound::addNormalBtnSound(BuyButton)->clicked.add(this, &StackItemShopPanel::onItemBuy);
  DataManager::PurchaseHistoryUpdateEvent.add(this, &StackItemShopPanel::setupList);
  HomeStatus::MenuEvent.add(this, &StackItemShopPanel::HidePanelM);
  ChargeShopCommon::purchased.add(this,
                                  [](int32_t result) { ChargeShopCommon::handlePurchaseResult(result); });
}

bool StackItemShopPanel::hasCountDown() const { return gData->countDownRequire != 0; }

void StackItemShopPanel::noretActionDo() { ShoppingMallPanel::ShowPanel(); }

List<ChargeShopDS> StackItemShopPanel::getSortedList() const {
  List<ChargeShopDS> rows;
  for (const auto& row : ChargeShopCommon::getAllVaildChargeShopItem())
    if (row->ShopType == nowShopType) rows.push_back(row);
  // DisplayOrder decides and the ID breaks ties: (2, 5), (1, 9), (1, 7) become (1, 7), (1, 9), (2,
  // 5).
  std::ranges::sort(rows, {}, [](const auto& row) { return std::pair(row->DisplayOrder, row->ID); });
  return rows;
}

void StackItemShopPanel::setupList() {
  const auto rows = getSortedList();
  const bool isListed = std::ranges::any_of(rows, [this](const auto& row) { return row->ID == selectedUID; });
  infoPart->setActive(!rows.empty());
  // A selection that is still listed stays. Otherwise the first row takes over: with 7 selected
  // and rows 5 and 9 left, it becomes 5. This precedes filling the list, since the rows read
  // selectedUID for their marks.
  if (!isListed) selectedUID = rows.empty() ? 0 : rows.front()->ID;
  list->InitTableViewShortCut(rows);
  if (selectedUID != 0) onItemSelected(selectedUID);
}

void StackItemShopPanel::onItemSelected(int64_t ID) {
  const auto offer = ChargeShopCommon::findChargeShopItemByID(ID);
  // An ID that no longer has an offer clears the selection, and the details fall back to question
  // marks below.
  selectedUID = offer ? ID : 0;
  for (const auto& row : list->getAllChild())
    if (const auto button = row->component<ButtonStackItem>())
      button->setSelected(button->UID == selectedUID);
  if (!offer) {
    writeOn(DescLabel, "?????");
    caption(OwnedLabel, "[20235]", "???");
    return IconItem->setNull();
  }
  show(offer);
  showHolding({HoldLabel, HoldSpr, HoldTex});
  caption(OwnedLabel, "[20235]", ChargeShopCommon::GetAllCount(giftType(), offer->Item01GroupID));
  BuyButton->setEnabled(ChargeShopCommon::isShopItemAbleToBuy(*offer, false));
  // Either limit part is enough for the limited background, and exactly one of the two backgrounds
  // is switched on.
  const bool isLimited = TimeLimitPar->isActiveSelf() || CountLimitPar->isActiveSelf();
  plainBg->setActive(!isLimited);
  limitedBg->setActive(isLimited);
}

void StackItemShopPanel::onItemBuy() {
  constexpr int64_t mostAtOnce = 1000;
  const auto offer = ChargeShopCommon::findChargeShopItemByID(selectedUID);
  if (!offer) return;
  const int64_t left = ChargeShopCommon::getRemainingLimit(*offer, false);
  // Without a BuyLimitType the maximum is 1000. With one, the smaller number counts: 3 left gives
  // 3, 5000 left gives 1000. The callback holds the offer itself, so its name is still there when
  // the count is confirmed.
  ShopCntPanel::Create()
      ->setdefInput("1")
      ->setMin(1)
      ->setMax(offer->BuyLimitType != 0 ? std::min(left, mostAtOnce) : mostAtOnce)
      ->setTitle(Localize::Get("[M21046B]"))
      ->setOkBtnText(Localize::Get("[20074A]"))
      ->setOkdo([self = Ref<StackItemShopPanel>(this), offer](int64_t count) -> LCB {
        const std::string what = Localize::Get("[M21046A]", std::string(offer->name), count);
        SimpleMessageBoxPanel::Create(Localize::Get("[20074]", what), SimpleMessageBoxPanel::OK_CANCEL)
            ->setOKDo(self.get(), [row = offer->ID, count] {
              ChargeShopCommon::purchase(row, static_cast<int32_t>(count));
            });
        return nullptr;
      });
}

// --- its rows ---

void ButtonStackItem::setup(const ChargeShopDS& offer, bool selected) {
  UID = offer.ID;
  // Must be set before setSelected, which picks the bar's colour by it.
  isLimited = offer.Starttime != 0 || offer.BuyLimitType != 0;
  writeOn(nameLabel, offer.name);
  // A start time outranks a purchase limit: an offer with both shows main_limit, one with only the
  // purchase limit shows main_limit_q.
  showSprite(limitedSprite, offer.Starttime != 0 ? "main_limit" : isLimited ? "main_limit_q" : "");
  setSelected(selected);
}

void ButtonStackItem::setSelected(bool selected) {
  statusSprite->object().setActive(selected);
  // A limited, selected row gets UI_shop_yellowbar_on; an unlimited, unselected one gets
  // UI_shop_bluebar_off.
  normalBackground->sprite =
      std::string(isLimited ? "UI_shop_yellowbar_" : "UI_shop_bluebar_") + (selected ? "on" : "off");
}
