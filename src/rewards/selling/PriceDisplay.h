// What something costs or brings: an amount, beside the picture of the item or the sign of the currency.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "ui/panels/BaseCreatable.h"

struct TICU;

class PriceDisplay : public BaseCreatable<PriceDisplay> {
 public:
  static constexpr auto prefabPath = "prefabs/Shopping Mail/PriceDisplay";

  Ref<engine::Label> PriceLabel;
  Ref<engine::Sprite> PriceSpr, BG;
  Ref<engine::Picture> PriceTex;

  void Setup(const TICU& item, bool showOwnCnt, int32_t width);
  Ref<PriceDisplay> showBG(bool show);

  // The reward that sales bring beside money and resources, so many times; `display` is made when there is
  // none.
  static void showSellItem(Ref<PriceDisplay>& display, Object& parent, int32_t count, int32_t width);
};
