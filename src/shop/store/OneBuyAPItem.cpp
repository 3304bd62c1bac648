/*
 * Fills one row of the refills from whichever source it is given, an offer paid in the free
 * currency or one piece of an item, and writes what the player owns before and after.
 */
#include "shop/store/OneBuyAPItem.h"

#include "assets/ButtonAddSound.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "rewards/model/ButtonGiftItem.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/shop/payment.h"
#include "ui/widgets/captions.h"
#include "wire/master/shop.h"

COMPONENT(OneBuyAPItem, itemIcon, itemNameLabel, itemDescLabel, preUseCountLabel, postUseCountLabel,
          useButton)

void OneBuyAPItem::OninitDo() {
  ButtonAddSound::addNormalBtnSound(useButton);
  caption(useButton, "[10245]");
}

void OneBuyAPItem::setup(const Ptr<ChargeShopDS>& offer, const Ptr<ItemDSData>& item) {
  using Gift = GiftRelatedStaticFunc;
  // An offer wins if both are given; without one the item is dereferenced, so it must not be null
  // then.
  if (offer)
    show(Gift::FreeMoney, 1, offer->price, offer->Desc);
  else
    show(Gift::StackItem, item->ID, 1, item->Description);
}

// Diamonds may be too few: the answer to the purchase then offers more.
void OneBuyAPItem::show(int32_t type, int32_t id, int32_t cost, const std::string& description) {
  const int32_t owned = ChargeShopCommon::GetAllCount(type, id);
  writeOn(itemNameLabel,
          GiftRelatedStaticFunc::universial_setGiftIcon(type, id, cost, itemIcon, true, true, false));
  writeOn(itemDescLabel, description);
  caption(preUseCountLabel, "[20568]", owned);
  // With 50 owned and a cost of 30 this shows 20; with none owned it shows 0 rather than -30.
  caption(postUseCountLabel, "[20568]", owned != 0 ? owned - cost : 0);
}
