// A button with the price of an offer on it.
//
//   TenDraw->show(*offer, "TEN", balance);  // what else of an OfferDisplay is to be filled
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "shop/screens/priceDisplay.h"

class OfferButton : public Component {
 public:
  Ref<engine::Label> Caption, PriceCaption;
  Ref<engine::Sprite> PriceSprite;
  Ref<engine::Picture> PriceTexture;
  Ref<Object> Block;  // lies over it while the player cannot pay

  engine::Button& button() const { return *component<engine::Button>(); }

  // `kind` is that of GachaBtnBg.
  void show(const ChargeShopDS& offer, const std::string& kind, ChargeShopCommon::OfferDisplay rest) const;
};
