// The offers of one kind of shop as a list, beside the details of the chosen one.
//
//   StackItemShopPanel::Create(*host, ChargeShopCommon::Item_Shop);
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "shop/screens/GoodsDisplay.h"
#include "ui/panels/BaseUIPanel.h"

class InfiniteListPopulator;

class StackItemShopPanel : public BaseUIPanel<StackItemShopPanel>, public GoodsDisplay {
 public:
  static constexpr auto prefabPath = "prefabs/Shopping Mail/Item Shop Panel";
  Ref<InfiniteListPopulator> list;
  Ref<engine::Button> BackButton, BuyButton;
  Ref<engine::Label> TitleLabel, OwnedLabel, LimitCaption, HoldCaption, HoldLabel;
  Ref<engine::Sprite> HoldSpr;
  Ref<engine::Picture> HoldTex;
  Ref<Object> infoPart, plainBg, limitedBg;
  int64_t selectedUID = 0;  // the offer; 0: none

  static Ref<StackItemShopPanel> Create(Object& parent, int32_t shopType);  // a ShopType
  void onItemSelected(int64_t ID);

  void OninitDo() override;
  void onFirstActive() override;
  void noretActionDo() override;

 private:
  bool hasCountDown() const override;  // also without a beginning
  List<ChargeShopDS> getSortedList() const;
  void setupList();
  void onItemBuy();

  int32_t nowShopType = 0;
};

// A row of its list.
class ButtonStackItem : public BaseCreatable<ButtonStackItem> {
 public:
  static constexpr auto prefabPath = "prefabs/Shopping Mail/Button StackItem";
  Ref<engine::Label> nameLabel;
  Ref<engine::Sprite> normalBackground, statusSprite, limitedSprite;
  Ref<engine::Button> button;
  int64_t UID = 0;

  void setup(const ChargeShopDS& offer, bool selected);
  void setSelected(bool selected);

 private:
  bool isLimited = false;
};
