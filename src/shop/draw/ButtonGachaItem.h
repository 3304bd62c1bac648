// The banner of a draw or a bundle.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Picture.h"
#include "ui/panels/BaseCreatable.h"

#include <functional>

struct ChargeShopDS;

class ButtonGachaItem : public BaseCreatable<ButtonGachaItem> {
 public:
  static constexpr auto prefabPath = "prefabs/Shopping Mail/OneGacha";
  static constexpr int32_t BannerW = 890, BannerH = 381;

  Ref<engine::Picture> icon;
  Ref<engine::Button> SelectButton;

  // May stay empty, and a click then does nothing.
  std::function<void(const Ptr<ChargeShopDS>&)> OnClickCB;

  void init(const Ptr<ChargeShopDS>& row);

  void onFirstActive() override;

 private:
  // Replaced by each init; the click handler is bound once and reads it when clicked, so it
  // reports the latest row.
  Ptr<ChargeShopDS> gData;
};
