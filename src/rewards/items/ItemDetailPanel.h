// What a stack item is, how many of it the player has, and what he can do: use it, sell some, or see where
// it drops.
//
//   const auto detail = ItemDetailPanel::Create(*host, item);  // an ItemDSData; also from screens::open
//   detail->hideUse();                                         // not from here
//   detail->getActionHandle()->SetRoute(ItemDetailPanel::ChangePanel, LinkCallBack::FromCB(this, ...));
//
// Openers that have a screen of their own give way on `ChangePanel`: the player goes to the workshop, to a
// draw or to a quest.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "rewards/model/ButtonGiftItem.h"
#include "ui/panels/Asking.h"
#include "ui/panels/BasePopUpUIPanel.h"
#include "ui/widgets/AutoRepositionStackBar.h"

struct ItemDSData;
struct ItemInstance;

class ItemDetailPanel : public BasePopUpUIPanel<ItemDetailPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/StackItemUse/ItemDetailPannel";

  Ref<engine::Label> TitleLabel, DescriptionLabel, CountLabel, PriceLabel, ExpireLabel;
  Ref<Object> PricePart;
  Ref<ButtonGiftItem> giftIcon;
  Ref<AutoRepositionStackBar> ButtonBar;
  Ref<engine::Button> BuyButton, SellButton, DropButton, BackButton;  // the first one uses the item

  static Ref<ItemDetailPanel> Create(Object& parent, const Ptr<ItemDSData>& item);
  void Setup(const Ptr<ItemInstance>& item);
  void Setup(const Ptr<ItemDSData>& item);
  void hideUse();
  void banRedirect(bool = true);  // no buttons, until the items change

  void OninitDo() override;
  void onFirstActive() override;

 private:
  void updateItem();
  void showRow();
  void updateButtons();
  void updateExpireLabel();

  void onUseClick();
  void directUse();
  void goMakePanel();
  void goGachaPanel();
  void onSellClick();
  void onDropClick();
  void onItemUsed(int32_t result, int32_t);
  void onItemSold(const Ptr<ItemInstance>&, int32_t moneyGain);
  void giveWay();

  using Use = void (ItemDetailPanel::*)();
  static Use useOf(const ItemDSData& item);  // null: none

  int32_t itemID = 0;
  bool canBeUsedHere = true;
  Ptr<ItemInstance> gData;  // null while the player has none
  Ptr<ItemDSData> gDataDS;  // null for an id that nobody knows
  Asking using_, selling;
};
