// A part, weapon or blueprint of the player's on a tile of the workshop's list, and the row of three in which
// it stands.
#pragma once

#include "ui/lists/ChoiceTile.h"
#include "ui/panels/BaseCreatable.h"

struct Equipment;
struct ItemInstance;
struct RewardLook;

class ButtonUpgradeItem : public ChoiceTile {
 public:
  enum class typeMode : int32_t { None, partsMode, weaponMode, itemMode };

  Ref<engine::Label> nameLabel;
  Ref<engine::Label> numLabel;  // how many blueprints; its badge is its parent
  Ref<engine::Sprite> LevelSprite, ReformSprite;
  Ref<engine::Sprite> planRare;  // the grade of what a blueprint makes
  int64_t itemUID = 0;
  typeMode m_typeMode = typeMode::None;

  void init(int64_t uid, typeMode type, bool isVaild);
  int64_t uid() const override { return itemUID; }

  void onEnabled() override { checkStauts(); }

 private:
  void showEquipment(const Equipment& item);
  void showItem(const ItemInstance& item);
  void showLook(const RewardLook& look);
  void checkStauts();
};

class VecBtnUpgradeItem : public BaseCreatable<VecBtnUpgradeItem> {
 public:
  static constexpr auto prefabPath = "prefabs/Upgrad Parts/VecBtnUpgradeItem";
  Ref<ButtonUpgradeItem> btn1, btn2, btn3;
};
