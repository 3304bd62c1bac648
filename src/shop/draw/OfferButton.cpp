/*
 * Fills a draw button from a shop row: this button's widgets go into the caller's partly filled
 * display, which the shared price routine then works through.
 */
#include "shop/draw/OfferButton.h"

COMPONENT(OfferButton, Caption, PriceCaption, PriceSprite, PriceTexture, Block)

void OfferButton::show(const ChargeShopDS& offer, const std::string& kind,
                       ChargeShopCommon::OfferDisplay rest) const {
  rest.Price = {PriceCaption, PriceSprite, PriceTexture};
  rest.GachaCaption = Caption;
  rest.btn = component<engine::Button>();
  rest.btnBG = component<engine::Sprite>();
  rest.orgBtnSpr = ChargeShopCommon::GachaBtnBg(kind);
  rest.blocker = Block;
  rest.showOwnCnt = rest.changeColor = true;
  ChargeShopCommon::sub_updateGachaPrice(offer, rest);
  // Compared only after the price call, so the caption's colour suits the ground now in place.
  const bool isEmber = *rest.btnBG->sprite == ChargeShopCommon::GachaBtnBg("TEN");
  Caption->color = isEmber ? engine::Color{0.17f, 0.07f, 0.03f, 1} : engine::Color{0.93f, 0.95f, 0.98f, 1};
}
