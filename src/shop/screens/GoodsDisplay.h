// What the rows of the item shop and its purchase dialog have in common: the offer itself, its limits and its
// price.
#pragma once

#include "core/prelude.h"
#include "shop/screens/priceDisplay.h"

namespace engine {
class Button;
class Label;
class Picture;
class Sprite;
}  // namespace engine
class ButtonGiftItem;
struct ChargeShopDS;

class GoodsDisplay {
 public:
  Ref<engine::Label> titleLabel, DescLabel, TimeLimitLabel, CountLimitLabel, PriceLabel;
  Ref<engine::Sprite> PriceSpr;
  Ref<engine::Picture> PriceTex;
  Ref<Object> TimeLimitPar, CountLimitPar;
  Ref<ButtonGiftItem> IconItem;
  Ptr<ChargeShopDS> gData;

 protected:
  virtual ~GoodsDisplay() = default;
  void show(const Ptr<ChargeShopDS>& goods);
  int64_t showHolding(const ChargeShopCommon::PriceSet& shown) const;  // of what pays; returns the count
  virtual bool hasCountDown() const;
  void followTime(Component& owner);  // counts the seconds down
  int32_t giftType() const;           // of what is sold

 private:
  void OnTimeInterval();
};
