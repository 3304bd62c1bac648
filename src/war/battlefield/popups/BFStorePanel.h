// The battlefield's small store: a crate of ore or a drum of fuel, to be bought for diamonds and to be used
// at once.
#pragma once

#include "core/async/OnePerScene.h"
#include "ui/panels/Asking.h"

class FadingPanel;
namespace engine {
class Button;
class Label;
class Picture;
class Sprite;
}  // namespace engine
struct ChargeShopDS;
struct ItemDSData;

class BFStorePanel : public OnePerScene<BFStorePanel> {
 public:
  Ref<engine::Picture> textureItemIcon;
  Ref<engine::Label> labelItemName, labelItemDesc, labelOwned, labelGoldPrice;
  Ref<engine::Sprite> spriteResourceIcon;
  Ref<engine::Label> labelCurrentNum, labelNextNum;  // of the resource: now, and after one use
  Ref<engine::Button> buttonUse, buttonBuy, buttonClose;
  Ref<FadingPanel> fading;

  void ShowStreel();   // ore
  void ShowCrystal();  // fuel

  void onCreated() override;

 private:
  void Show(int32_t itemID);  // a row of the shop; one that is not there opens nothing
  void UpdateOwnedNumDisplay() const;
  void OnUseClick();
  void use();
  void OnBuyClick();
  void offerDiamonds();
  void onBought(int32_t result) const;

  Ptr<ChargeShopDS> chargeShopData;
  Ptr<ItemDSData> itemData;
  std::string resourceName;
  int32_t curResourceNum = 0, nextResourceNum = 0;
  Asking using_;
};
