/*
 * Keeps one holding up to date: Setup stores what to count, and updateCnt reads the amount afresh,
 * then and at each of the three data events.
 */
#include "shop/screens/OneShopUseHold.h"

#include "data/store/DataManager.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/shop/payment.h"
#include "shop/screens/priceDisplay.h"

COMPONENT(OneShopUseHold, PriceLabel, PriceSpr, PriceTex)

void OneShopUseHold::Setup(const TICU& item, bool splitsDiamonds) {
  gData = item;
  goldIdenify = splitsDiamonds;
  updateCnt();
}

void OneShopUseHold::onFirstActive() {
  for (auto* change : {&DataManager::StackItemListUpdateEvent, &DataManager::TMoneyDataUdatedEvent,
                       &DataManager::AccountDataUdatedEvent})
    change->add(this, &OneShopUseHold::updateCnt);
}

void OneShopUseHold::updateCnt() {
  using Gift = GiftRelatedStaticFunc;
  const auto countOf = [id = static_cast<int32_t>(gData.id)](int64_t type) {
    return ChargeShopCommon::GetAllCount(static_cast<int32_t>(type), id);
  };
  gData.count = countOf(gData.type);
  // The count for FreeMoney includes the bought diamonds, so they are taken off when the two stand
  // side by side: 300 in total with 100 bought shows 200.
  if (goldIdenify && gData.type == Gift::FreeMoney) gData.count -= countOf(Gift::PaidMoney);
  ChargeShopCommon::updatePriceSetOnly(gData, {PriceLabel, PriceSpr, PriceTex}, false, goldIdenify);
}
