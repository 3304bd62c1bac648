// The store: diamonds for real money. It lies above the screens from which players come for them.
//
//   ChargeShopCommon::MakeChargeShopPanel([] { ... }, 0);
#pragma once

#include "shop/store/StorePrices.h"
#include "ui/panels/BaseUIPanel.h"

namespace engine {
class Button;
class Label;
class ScrollView;
class Sprite;
class Table;
}  // namespace engine
class OneGoldItem;
struct ChargeShopDS;

class ChargeShopPanel : public BaseUIPanel<ChargeShopPanel>, public StorePrices {
 public:
  static constexpr auto prefabPath = "prefabs/Shopping Mail/Charge Gold Panel";
  Ref<engine::Table> gridObject;
  Ref<engine::ScrollView> dragPanel;
  Ref<engine::Label> TitleLabel;
  Ref<engine::Button> BackButton, BusinessTradeButton, FundTradeButton, DiamondTermsButton;
  Ref<Object> maskGO;
  Ref<engine::Sprite> upArrow, downArrow;  // seen where there is more

  static Ref<ChargeShopPanel> Create(Object& parent, bool needMask);  // null while one is open
  void gotoShopID(int32_t shopid);

  void OninitDo() override;
  void onFirstActive() override;
  void onLateStep() override;
  void noretActionDo() override;

 private:
  void setupGoldList();
  void onPrices() override { setupGoldList(); }
  Ref<OneGoldItem> rowOf(int32_t shopid) const;
};
