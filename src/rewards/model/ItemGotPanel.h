// Shows what the player has just received. A hold tells more about one of the things.
//
//   const auto received = ItemGotPanel::Create(*object().parent());
//   received->setTitle(Localize::Get("[20049]"))->setupList(bundles, news);
//   received->returnAction = [] { ... };
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "rewards/purchase/ChargeShopCommon.h"
#include "rules/TICU.h"
#include "ui/panels/BaseUIPanel.h"

class ButtonGiftItem;
struct GiftData;

class ItemGotPanel : public BaseUIPanel<ItemGotPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Shopping Mail/Item Got Panel";

  Ref<engine::Grid> gridObject;
  Ref<engine::Label> TitleLabel;
  Ref<engine::Button> ConfirmButton;

  Ref<ItemGotPanel> setTitle(const std::string& title);
  // One that is open closes, and its opener goes on.
  static Ref<ItemGotPanel> Create(Object& parent);
  // What its opener does while a screen tells more: give way to it, and come back.
  Ref<ItemGotPanel> setRetInfo(const ChargeShopCommon::ChargeShopReturnInfo& RetInfo);
  // What is also in `newItem`, in any number, is marked as new.
  void setupList(const std::vector<TICU>& data, const std::vector<TICU>& newItem);
  void setupList(const List<GiftData>& data, const std::vector<TICU>& newItem);

  void OninitDo() override;
  void onFirstActive() override;

 private:
  void showDetail(ButtonGiftItem& icon);

  ChargeShopCommon::ChargeShopReturnInfo LongPressRetInfo;
};
