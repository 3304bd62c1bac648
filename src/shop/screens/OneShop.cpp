/*
 * Fills a tab from its sub-shop's row; which tab is marked as chosen is decided by NewShopPanel.
 */
#include "shop/screens/OneShop.h"

#include "assets/ButtonAddSound.h"
#include "rules/shop/offers.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/widgets/captions.h"
#include "wire/master/shop.h"

COMPONENT(OneShop, titleLabel, iconSpr, timeLimitSpr, clickButton)

void OneShop::onFirstActive() { ButtonAddSound::addNormalBtnSound(clickButton); }

void OneShop::Setup(const Ptr<ChargeShopDS>& shop) {
  writeOn(titleLabel, shop->name);
  timeLimitSpr->object().setActive(ChargeShopCommon::isShopTimeLimit(shop->SubShopType));
  const std::string icon(shop->PicName);
  // A PicName for which there is no sprite falls back to the general "shop" icon.
  iconSpr->sprite = iconSpr->hasSprite(icon) ? icon : "shop";
}

void OneShop::setSelected(bool selected) { component<ButtonEnDisable>()->setEnable(selected); }
