/*
 * Wires up a row of the goods list; GoodsDisplay fills it and follows its time, while NewShopPanel
 * sets the click action whenever it fills the row.
 */
#include "shop/screens/OneNewShopItem.h"

#include "assets/ButtonAddSound.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "rewards/model/ButtonGiftItem.h"
#include "ui/widgets/captions.h"

COMPONENT(OneNewShopItem, titleLabel, DescLabel, TimeLimitLabel, CountLimitLabel, PriceLabel, PriceSpr,
          PriceTex, TimeLimitPar, CountLimitPar, IconItem, clickButton)

void OneNewShopItem::OninitDo() { caption(clickButton, "[20707]"); }

void OneNewShopItem::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(clickButton);
  followTime(*this);
}
