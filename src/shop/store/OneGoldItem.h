// A product of the store: its diamonds, what comes with them, and the price.
#pragma once

#include "shop/screens/priceDisplay.h"
#include "ui/panels/BaseCreatable.h"

namespace engine {
class Table;
}

class OneGoldItem : public BaseCreatable<OneGoldItem> {
 public:
  static constexpr auto prefabPath = "prefabs/Shopping Mail/OneGoldItem";
  Ref<engine::Button> buyButton;
  Ref<engine::Label> itemNameLabel, PriceLabel, DESCLabel, TotalCountLabel;
  Ref<engine::Label> DoubleDesc, SPDESCLabel, SPEndTimeLabel, SPCntLabel;
  Ref<engine::Sprite> BGspr;
  Ref<engine::Table> mainGrid;  // its lines
  Ref<Object> doubleCharge, doubleLine, bonusLine;
  Ptr<ChargeShopDS> g_data;

  void setup(const Ptr<ChargeShopDS>& row, const ChargeShopCommon::StoreRecord& record);

  void onFirstActive() override;

 private:
  void showAmounts();
  void showBonus();
  void fitHeight() const;
  void buy();
};

// A line of it: something that comes on top, perhaps only a few times.
class OneGoldSelectItem : public BaseCreatable<OneGoldSelectItem> {
 public:
  static constexpr auto prefabPath = "prefabs/Shopping Mail/OneGoldSelectItem";
  Ref<engine::Label> SPDESCLabel, SPCntLabel;

  void setup(int32_t type, int32_t id, int32_t count, int32_t limit, int64_t bought);
};
