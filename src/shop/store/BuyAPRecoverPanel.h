// Refills what has run out: for diamonds, or with the player's own items. It closes as soon as there is
// enough.
//
// It lies above every scene's screens. ChargeShopCommon::MakeBuyAPPanel opens it.
#pragma once

#include "rewards/purchase/ChargeShopCommon.h"
#include "ui/panels/Asking.h"
#include "ui/panels/BaseUIPanel.h"

namespace engine {
class Button;
class Label;
}  // namespace engine
class InfiniteListPopulator;
struct ChargeShopDS;
struct ItemDSData;

class BuyAPRecoverPanel : public BaseUIPanel<BuyAPRecoverPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Shopping Mail/Buy AP Recover Panel";
  Ref<InfiniteListPopulator> itemInfList;
  Ref<engine::Button> BackButton;
  Ref<engine::Label> TitleLabel;

  // Null while one is open. Of the kind's gauge, a ChargeShopCommon::APPanelType, so much is needed.
  static Ref<BuyAPRecoverPanel> Create(Object& parent, int32_t kind, int32_t needed);
  static void HidePanel() { RemovePanel(); }

  void OninitDo() override;
  void onFirstActive() override;

  struct Refill {  // one of the two
    Ptr<ChargeShopDS> offer{};
    Ptr<ItemDSData> item{};
  };

 private:
  void setupList();
  void onItemBuy(const Refill& chosen);
  void buy(const ChargeShopDS& offer);
  void use(const ItemDSData& item);
  void onRequestCallback(int32_t result);
  void onItemUsed(int32_t result, int32_t);
  void CheckResEnough();

  size_t panelType = 0;
  int32_t needAp = 0;
  Asking using_;
};
