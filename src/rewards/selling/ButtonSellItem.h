// A pilot, part or weapon of the player's as a small tile: its picture, grade and level, and what selling or
// feeding it brings or costs. The garage shows one on each slot of a robot; sales list them.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"

struct Equipment;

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
  int32_t money = 0;        // the price of a pilot, or the cost of feeding him
  int32_t metal = 0;        // what selling a part or weapon gives of either resource
  int32_t resource = 0;     //
  int32_t SellItemCnt = 0;  // and of the reward for sales

  static Ref<ButtonSellItem> Create(Object& parent);
  void init();  // an empty slot
  // One that the player does not have changes nothing. `target`: the pilot that is fed.
  void init(int64_t uid, sellType type, int64_t target = 0);

 private:
  void begin();
  void showItem(const Equipment& item);
  void showPilot(int64_t uid, int64_t target);
};
