/*
 * Handles one purchase from the choice of a count to the reply. Setup shows the offer and works
 * out the range of DragCnt from what the player owns and the limit left; each change of the count
 * runs PriceUpdate. The buy button asks for confirmation and then calls purchase, whose result
 * comes back through the purchased event to onBought. PriceUpdate and onBuyButtonClick read gData
 * without a check, so an offer has to be set up first.
 */
#include "shop/screens/NewShopPopUpPanel.h"

#include "assets/ButtonAddSound.h"
#include "data/store/DataManager.h"
#include "engine/text/format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "home/HomeStatus.h"
#include "rewards/model/ButtonGiftItem.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rewards/model/RewardLook.h"
#include "rewards/purchase/ChargeShopCommon.h"
#include "rewards/purchase/purchase.h"
#include "rules/shop/offers.h"
#include "rules/shop/payment.h"
#include "shop/screens/priceDisplay.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/panels/screens.h"
#include "ui/widgets/DraggableCountSelectInnerPanel.h"
#include "ui/widgets/captions.h"
#include "wire/master/shop.h"
#include "wire/player/account.h"

COMPONENT(NewShopPopUpPanel, titleLabel, DescLabel, TimeLimitLabel, CountLimitLabel, PriceLabel, PriceSpr,
          PriceTex, TimeLimitPar, CountLimitPar, IconItem, BackButton, BuyButton, NowHoldCaption,
          NowHoldLabel, CountSelectCaption, PriceCaption, HoldPriceCaption, HoldPriceLabel, HoldPriceS,
          HoldPriceT, DragCnt)
SCREEN(NewShopPopUpPanel)

using ChargeShopCommon::ShopItemUseWhat_ONE;
using Gift = GiftRelatedStaticFunc;

namespace {

// All of it, split once: given diamonds go first.
std::string priceText(const ChargeShopDS& row, int64_t count) {
  const auto diamonds = DataManager::instance()->tmMoneyData();
  // Missing money data counts as no given diamonds.
  const auto price = ChargeShopCommon::priceOf(row, count, diamonds ? diamonds->TFreeMoney : 0,
                                               ChargeShopCommon::StackItemOwnCount(row.SwapItemID));
  if (price.item == 0) return Localize::Get("[M21046D]", price.paid + price.free, price.paid, price.free);
  // The sign of price.item tells the kind: 0 is diamonds, handled above, a positive value is an
  // item's ID, and a negative one is a negated gift type. So 35 becomes type StackItem with id 35,
  // while -7 becomes type 7 with id 1.
  const int64_t type = price.item > 0 ? int64_t{Gift::StackItem} : -price.item,
                id = std::max<int64_t>(price.item, 1);
  const std::string name =
      type == Gift::PVP_POINT ? Localize::Get("[20454]") : RewardLook::of(type, id).name;  // never a reward
  return Localize::Get("[GiftName]", type, id, price.count, name);
}

}  // namespace

void NewShopPopUpPanel::OninitDo() {
  caption(NowHoldCaption, "[20706]");
  caption(PriceCaption, "[20705]");
  caption(HoldPriceCaption, "[20706]");
  caption(BuyButton, "[20707]");
  caption(CountSelectCaption, "[20705A]");
}

void NewShopPopUpPanel::onFirstActive() {
  followTime(*this);
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &NewShopPopUpPanel::removeThis);
  ButtonAddSound::addCancelBtnSound(BuyButton)->clicked.add(this, &NewShopPopUpPanel::onBuyButtonClick);
  DragCnt->onQupdate.add(this, &NewShopPopUpPanel::PriceUpdate);
  // The amounts and the limit are read again after a purchase, which also sets the count back to
  // 1.
  DataManager::PurchaseHistoryUpdateEvent.add(this, [this] { Setup(gData); });
  HomeStatus::MenuEvent.add(this, &NewShopPopUpPanel::HidePanelM);
  ChargeShopCommon::purchased.add(this, &NewShopPopUpPanel::onBought);
}

void NewShopPopUpPanel::Setup(const Ptr<ChargeShopDS>& goods) {
  if (!goods) return removeThis();
  show(goods);
  writeOn(NowHoldLabel,
          engine::formatText("{0:#,0}", ChargeShopCommon::GetAllCount(giftType(), goods->Item01GroupID)));

  const int64_t owned = showHolding({HoldPriceLabel, HoldPriceS, HoldPriceT});
  const int64_t unit = ShopItemUseWhat_ONE(*goods).z;
  // Whole units only: 250 owned at 100 apiece allow 2. A unit price of 0 or less gives 0, which
  // also avoids a division by zero.
  int64_t most = unit > 0 ? owned / unit : 0;
  // With BuyLimitType 0 what the player owns is the sole bound.
  if (goods->BuyLimitType != 0) most = std::min(most, ChargeShopCommon::getRemainingLimit(*goods, false));
  most = std::max<int64_t>(most, 0);
  // The minimum is 1 as long as one can be bought; otherwise the range shrinks to 0 to 0.
  DragCnt->setMin(std::min<int64_t>(most, 1))->setMax(most);
  DragCnt->setValue(1);
  PriceUpdate();
}

void NewShopPopUpPanel::PriceUpdate() {
  const auto [payType, payId, unit] = ShopItemUseWhat_ONE(*gData);
  const int64_t count = DragCnt->getValue();
  // A count of 0 still shows the price of one: at 50 apiece, 0 and 1 both give 50, and 3 gives
  // 150.
  ChargeShopCommon::updatePriceTextOnly({payType, payId, std::max<int64_t>(count, 1) * unit, 0}, PriceLabel,
                                        false, payType == Gift::PaidMoney);
  BuyButton->component<ButtonEnDisable>()->setEnable(count > 0, false, true);
}

void NewShopPopUpPanel::onBuyButtonClick() {
  // The count and the row's ID are captured at the click, so the purchase matches the text that
  // was confirmed even if Setup runs again while the box is open.
  const auto count = static_cast<int32_t>(DragCnt->getValue());
  SimpleMessageBoxPanel::Create(
      Localize::Get("[M21046C]", priceText(*gData, count), std::string(gData->name), count),
      SimpleMessageBoxPanel::OK_CANCEL)
      ->setOKDo(this, [row = gData->ID, count] { ChargeShopCommon::purchase(row, count); });
}

void NewShopPopUpPanel::onBought(int32_t result) {
  // After a failure the dialog stays open, so the player can change the count or try again.
  if (result == ChargeShopCommon::Purchase_Success) removeThis();
  ChargeShopCommon::handlePurchaseResult(result);
}
