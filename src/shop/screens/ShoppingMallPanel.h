// The entrance of the shop: the ways to diamonds, to more room, to action points and to the goods.
//
// It hides behind the screen that was chosen and comes back when that closes.
#pragma once

#include "core/async/LinkCallBack.h"
#include "ui/panels/BaseUIPanel.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

class ShoppingMallPanel : public BaseUIPanel<ShoppingMallPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Shopping Mail/Shopping Mail Panel";
  Ref<engine::Button> ChargeButton, ExpandButton, APrecoverButton, BuyStackItemButton, BackButton;
  Ref<engine::Label> captionLabel;
  Ref<Object> Adjparent;

  LCB onBuyStackItemClick_LCB();  // fires once the goods are there
  void gotoShopItem(int32_t id);  // into the item shop, to this offer

  void OninitDo() override;
  void onFirstActive() override;
  void noretActionDo() override;

 private:
  void onChargeClick();
  void onExpandClick();
};
