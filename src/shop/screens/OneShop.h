// The tab of a sub-shop.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "ui/panels/BaseCreatable.h"

struct ChargeShopDS;

class OneShop : public BaseCreatable<OneShop> {
 public:
  static constexpr auto prefabPath = "prefabs/Shopping Mail/One Shop";
  Ref<engine::Label> titleLabel;
  Ref<engine::Sprite> iconSpr, timeLimitSpr;
  Ref<engine::Button> clickButton;

  void Setup(const Ptr<ChargeShopDS>& shop);
  // Setup leaves this mark as it was, so whoever refills a tab has to set it again, as the row
  // callback in NewShopPanel does.
  void setSelected(bool selected);

  void onFirstActive() override;
};
