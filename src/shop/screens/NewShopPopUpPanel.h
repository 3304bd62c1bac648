// Sells one offer of the item shop: asks for the count, shows what that costs, and buys it.
#pragma once

#include "shop/screens/GoodsDisplay.h"
#include "ui/panels/BaseUIPanel.h"

class ButtonEnDisable;
class DraggableCountSelectInnerPanel;

class NewShopPopUpPanel : public BaseUIPanel<NewShopPopUpPanel>, public GoodsDisplay {
 public:
  static constexpr auto prefabPath = "prefabs/Shopping Mail/NewShopBuyConfirmPopup";
  Ref<engine::Button> BackButton, BuyButton;
  Ref<engine::Label> NowHoldCaption, NowHoldLabel, CountSelectCaption;
  Ref<engine::Label> PriceCaption, HoldPriceCaption, HoldPriceLabel;
  Ref<engine::Sprite> HoldPriceS;
  Ref<engine::Picture> HoldPriceT;
  Ref<DraggableCountSelectInnerPanel> DragCnt;

  void Setup(const Ptr<ChargeShopDS>& goods);  // null closes it

  void OninitDo() override;
  void onFirstActive() override;

 private:
  void PriceUpdate();
  void onBuyButtonClick();
  void onBought(int32_t result);
};
