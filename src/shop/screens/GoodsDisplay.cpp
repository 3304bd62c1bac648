/*
 * Fills the common part of a goods panel: icon, limits, price and countdown. show stores the row
 * in gData, from which the other methods read, so it has to come before hasCountDown, giftType and
 * showHolding. followTime then keeps the countdown moving.
 */
#include "shop/screens/GoodsDisplay.h"

#include "core/async/HelpDelayer.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "rewards/model/ButtonGiftItem.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/TimeCommon.h"
#include "rules/shop/offers.h"
#include "rules/shop/payment.h"
#include "ui/widgets/captions.h"
#include "wire/master/shop.h"

namespace {

bool isLimitedBy(const ChargeShopDS& row, ChargeShopCommon::ChargeItem_Limit_Cat what) {
  // The limit mode is a set of bits, so a row limited in both time and amount answers yes to
  // either question.
  return (static_cast<int32_t>(ChargeShopCommon::getLimitMode(row)) & static_cast<int32_t>(what)) != 0;
}

}  // namespace

int32_t GoodsDisplay::giftType() const {
  return ChargeShopCommon::ChargeShopItemType2ItemType(
      static_cast<ChargeShopCommon::ChargeShopItemType>(gData->ItemType));
}

bool GoodsDisplay::hasCountDown() const {
  return isLimitedBy(*gData, ChargeShopCommon::ChargeItem_Limit_Cat::LIMIT_TIME);
}

void GoodsDisplay::show(const Ptr<ChargeShopDS>& goods) {
  using Limit = ChargeShopCommon::ChargeItem_Limit_Cat;
  // Stored first, because giftType and hasCountDown below read gData and not the parameter.
  gData = goods;
  writeOn(titleLabel, goods->name);
  writeOn(DescLabel, goods->ItemDes);
  IconItem->SetIcon(giftType(), goods->Item01GroupID, goods->Item01Count, true, false);
  IconItem->setGdata(giftType(), goods->Item01GroupID, goods->Item01Count);
  TimeLimitPar->setActive(hasCountDown());
  CountLimitPar->setActive(isLimitedBy(*goods, Limit::LIMIT_AMOUNT));
  // Placed only after both limit parts have been switched on or off, so that the grid arranges the
  // final set.
  if (const auto stack = TimeLimitPar->parent()->component<engine::Grid>()) stack->place();
  caption(CountLimitLabel, "[20105C004]", ChargeShopCommon::getRemainingLimit(*goods, false),
          ChargeShopCommon::periodText(goods->BuyLimitType));
  ChargeShopCommon::sub_updateGachaPrice(*goods,
                                         {.Price = {PriceLabel, PriceSpr, PriceTex}, .changeColor = true});
  // Writes the countdown now instead of leaving old text until the next tick.
  OnTimeInterval();
}

int64_t GoodsDisplay::showHolding(const ChargeShopCommon::PriceSet& shown) const {
  const auto [type, id, unit] = ChargeShopCommon::ShopItemUseWhat_ONE(*gData);
  const int64_t held = ChargeShopCommon::GetAllCount(static_cast<int32_t>(type), static_cast<int32_t>(id));
  // The amount held goes where a price would stand, so it appears with the icon of what pays for
  // the goods.
  ChargeShopCommon::updatePriceSetOnly({type, id, held, 0}, shown, false,
                                       type == GiftRelatedStaticFunc::PaidMoney);
  return held;
}

void GoodsDisplay::followTime(Component& owner) {
  HelpDelayer::Instance()->SetTimeInterval_Safe(1, &owner, [this] { OnTimeInterval(); });
}

void GoodsDisplay::OnTimeInterval() {
  // A tick may come before any goods are shown, or while the time part is hidden; both are passed
  // over.
  if (gData && TimeLimitPar->isActive())
    writeOn(TimeLimitLabel, TimeCommon::GetTimeRemain(ChargeShopCommon::getEndingTime(*gData)));
}
