// What is built from a blueprint: a weapon, or a part of which the player can choose the kind for a fee.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"

#include <vector>

class ButtonGiftItem;
class PartBox;
struct ItemDSData;
struct ItemInstance;

class PartsProductionPart : public Component {
 public:
  Ref<engine::Button> buttonBackward, buttonConfirm, buttonQuality;  // the last one: how many
  Ref<engine::Label> Title, ChooseTitle, tipsLabel;
  Ref<engine::Label> MoneyLabel, ResourceSLabel, ResourceCLabel,
      TMoneyLabel;  // the last one: diamonds for a box
  Ref<engine::Label> ItemName;
  Ref<engine::Sprite> ItemFarme, ItemRare, PlanRare;
  Ref<engine::Picture> ItemIcon;  // of what the blueprint makes
  std::vector<Ref<PartBox>> boxes;

  void init();

  void onFirstActive() override;

 private:
  void setupGrid();
  void setResourse();
  void showBlueprint(const ItemDSData& item);
  void showDetails(ButtonGiftItem& item);
  void onRankClick(uint8_t box);
  void onQualiyBtnClick();
  void setCount(int32_t count);
  void onConfirmClick();
  void sendRequest() const;

  int32_t bluePrintID = 0;     // also of its recipe
  uint8_t selectedRankID = 0;  // the chosen box, from 1 on; 0: left to luck
  int32_t buildCount = 1;
  int32_t tmoney = 0;  // diamonds for the box, each time
};
