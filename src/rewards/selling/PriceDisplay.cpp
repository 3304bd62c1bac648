/*
 * Shows an amount beside either an item's picture or a currency sign. Setup() chooses by type and
 * empties the other one, so a display can be filled again with something else.
 */
#include "rewards/selling/PriceDisplay.h"

#include "data/store/DataManager.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rewards/model/RewardLook.h"
#include "rules/TICU.h"
#include "rules/shop/payment.h"
#include "ui/widgets/marks.h"

COMPONENT(PriceDisplay, PriceLabel, PriceSpr, BG, PriceTex)

void PriceDisplay::Setup(const TICU& item, bool showOwnCnt, int32_t width) {
  using Gift = GiftRelatedStaticFunc;
  std::string amount = std::to_string(item.count);
  const bool isItem = item.type == Gift::StackItem;
  // For 3 of an item of which the player has 12, the label reads "3[ 12 ]".
  if (isItem && showOwnCnt)
    amount += "[ " + std::to_string(ChargeShopCommon::GetAllCount(item.type, item.id)) + " ]";
  PriceLabel->text = amount;
  showSprite(PriceSpr, isItem ? "" : spriteOf(Gift::defaultIconOfType, static_cast<int32_t>(item.type)));
  isItem ? PictureSlot::of(PriceTex)->show(RewardLook::of(item.type, item.id).picture)
         : PictureSlot::of(PriceTex)->clear();
  BG->width = width;
}

Ref<PriceDisplay> PriceDisplay::showBG(bool show) {
  BG->object().setActive(show);
  return this;
}

void PriceDisplay::showSellItem(Ref<PriceDisplay>& display, Object& parent, int32_t count, int32_t width) {
  // Written back through the reference, so the caller's next call fills the same display again.
  if (!display) display = Create(parent);
  // Which item it is comes from a game variable; if that is not set, the ID is 0.
  const int64_t item = DataManager::instance()->getGvarIntDef("PilotPartsWeaponSellItemID", 0);
  display->showBG(false)->Setup({GiftRelatedStaticFunc::StackItem, item, count, 0}, false, width);
}
