// An offer of the item shop as a row: what it is, until when and how often it can be had, and its price.
#pragma once

#include "shop/screens/GoodsDisplay.h"
#include "ui/panels/BaseCreatable.h"

class OneNewShopItem : public BaseCreatable<OneNewShopItem>, public GoodsDisplay {
 public:
  static constexpr auto prefabPath = "prefabs/Shopping Mail/One New Shop Item";
  Ref<engine::Button> clickButton;

  void Setup(const Ptr<ChargeShopDS>& goods) { GoodsDisplay::show(goods); }

  void OninitDo() override;
  void onFirstActive() override;
};
