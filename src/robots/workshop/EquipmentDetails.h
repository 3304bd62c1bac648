// What the details of a part and those of a weapon have in common: its icon and name, the robot that carries
// it, its skills, and the lock that keeps it from being sold or used up.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "rules/Equipment.h"
#include "ui/panels/Asking.h"

class ButtonGiftItem;
struct ResponseLockCard;

class EquipmentDetails {
 public:
  Ref<engine::Button> buttonBackward, lockButton;
  Ref<engine::Sprite> LockSprite;
  Ref<engine::Label> nameLabel;
  Ref<engine::Label> riftbornNameLabel;  // the robot's name; its parent is the whole row
  Ref<Object> IconPar;
  Ref<ButtonGiftItem> icon;
  Ref<engine::Grid> gridObject;  // of the skills

  void hideRobot() const { riftbornNameLabel->object().parent()->setActive(false); }

 protected:
  ~EquipmentDetails() = default;

  // The player's own with that UID, or a master row: UpgradePartsPanel::isDetailUID says which. Null: he does
  // not have it, and the page stays as it is, or nobody knows it, and the page closes.
  const Equipment* show(bool isPart, int64_t id);
  virtual void onBackClick() = 0;
  void showSkills(std::initializer_list<int32_t> ids) const;
  void onLockClick();
  void lockcardResponse(const Ptr<ResponseLockCard>& reply);

 private:
  void showLock() const;

  std::optional<Equipment> shown_;
  Asking locking_;
};
