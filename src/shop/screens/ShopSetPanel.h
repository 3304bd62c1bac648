// The bundles: what is sold together, for diamonds or in the store. It opens over home or over the draw
// screen, there by itself once a day, unless the player has asked to be spared.
#pragma once

#include "shop/draw/OfferButton.h"
#include "shop/draw/OfferPages.h"
#include "shop/store/StorePrices.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/panels/BaseUIPanel.h"

struct GiftData;

class ShopSetPanel : public BaseUIPanel<ShopSetPanel>, public StorePrices {
 public:
  static constexpr auto prefabPath = "prefabs/Shopping Mail/ShopSet Panel";

  Ref<engine::Label> titleCaption, rejectCaption;
  Ref<engine::Button> BackButton;
  Ref<OfferPages> pages;
  Ref<OfferButton> buyButton;
  Ref<ButtonEnDisable> rejectCheckBox;

  // Whether it may open by itself now.
  static bool isWanted();

  void OninitDo() override;
  void onFirstActive() override;
  void OnDestroyDo() override;
  void noretActionDo() override;

 private:
  void setupByG();
  void updateGachaPrice() const;
  void onPrices() override { updateGachaPrice(); }
  void onRejectChange() const;
  void OnBannerClick(const Ptr<ChargeShopDS>& row);
  void onBuyClick();
  void buy(const ChargeShopDS& row);
  void onRequestCallback(int32_t reqResult, bool hasItems);

  List<ChargeShopDS> bundles;
  Ptr<ChargeShopDS> nowGoods;  // the offer that the player sees
  bool isBuying = false;
};
