// A row of the refills: what it costs, and what the player has of that before and after.
#pragma once

#include "ui/panels/BaseCreatable.h"

namespace engine {
class Button;
class Label;
}  // namespace engine
class ButtonGiftItem;
struct ChargeShopDS;
struct ItemDSData;

class OneBuyAPItem : public BaseCreatable<OneBuyAPItem> {
 public:
  static constexpr auto prefabPath = "prefabs/Shopping Mail/OneBUYAPItem";
  Ref<ButtonGiftItem> itemIcon;
  Ref<engine::Label> itemNameLabel, itemDescLabel, preUseCountLabel, postUseCountLabel;
  Ref<engine::Button> useButton;

  void OninitDo() override;
  void setup(const Ptr<ChargeShopDS>& offer, const Ptr<ItemDSData>& item);  // one of the two

 private:
  void show(int32_t type, int32_t id, int32_t cost, const std::string& description);
};
