// How much the player has of one thing that pays in the item shop.
#pragma once

#include "rules/TICU.h"
#include "ui/panels/BaseCreatable.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

class OneShopUseHold : public BaseCreatable<OneShopUseHold> {
 public:
  static constexpr auto prefabPath = "prefabs/Shopping Mail/One Shop Use Hold";
  Ref<engine::Label> PriceLabel;
  Ref<engine::Sprite> PriceSpr;
  Ref<engine::Picture> PriceTex;

  // With `goldIdenify`, given diamonds are counted without the bought ones.
  void Setup(const TICU& item, bool goldIdenify);

  void onFirstActive() override;

 private:
  void updateCnt();

  TICU gData;
  bool goldIdenify = false;
};
