// A part or weapon of the player's as a small tile: its picture, grade and level, and what selling it brings.
// The garage shows one on each slot of a robot; sales list them.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"

namespace SellPreview {

enum class sellType : int32_t { None, pilot, parts, weapon, upgrade };  // upgrade: a pilot fed to another

}

class ButtonSellItem : public Component {
 public:
  using sellType = SellPreview::sellType;
  static constexpr auto prefabPath = "prefabs/Sell/Button Sell Item";

  sellType m_type = sellType::None;
  Ref<engine::Sprite> LevelSprite, ReinSprite, rankSprite, PilotBG;
  Maybe<engine::Sprite> pilotType, stautsSprite, none_sprite;
  Ref<engine::Label> TypeLabel;
  Maybe<engine::Label> pilotLevelLabel;
  Ref<engine::Picture> PilotIcon;

  int32_t rank = 0;         // its grade
  int32_t money = 0;        // the price of a pilot
  int32_t metal = 0;        // what selling a part or weapon gives of either resource
  int32_t resource = 0;     //
  int32_t SellItemCnt = 0;  // and of the reward for sales

  void init();                            // an empty slot
  void init(int64_t uid, sellType type);  // one that the player does not have changes nothing

 private:
  template <class Item>
  void showItem(const Item& owned, bool isPart);
};
