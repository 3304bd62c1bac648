/*
 * Fills the details page of a part or weapon from a UID or a master row and keeps a snapshot of it
 * in `shown_`, on which the lock button then works. `show` must come first, since without a
 * snapshot the lock is hidden and a click does nothing. A click sends the wished state to the
 * server; `lockcardResponse` then reads the item anew and redraws the lock.
 */
#include "robots/workshop/EquipmentDetails.h"

#include "data/store/DataManager.h"
#include "pilots/SkillGrid.h"
#include "rewards/model/ButtonGiftItem.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "robots/workshop/UpgradePartsPanel.h"
#include "rules/robots/AssemblyCommon.h"
#include "rules/robots/ownedItems.h"
#include "ui/widgets/captions.h"
#include "wire/player/inventory.h"
#include "wire/player/items.h"

namespace {

// Changes the lock on a new object and not on the player's own, so the store keeps the old state
// until the server answers. A lock of 1 becomes 0, and any other value becomes 1.
template <class Item>
Ptr<Item> turned(const Ptr<Item>& own, int32_t Item::*lock) {
  if (!own) return nullptr;
  auto wish = make(*own);
  (*wish).*lock = (*own).*lock == 1 ? 0 : 1;
  return wish;
}

bool isOwned(bool isPart, int64_t uid) {
  const auto store = DataManager::instance();
  return isPart ? static_cast<bool>(store->GetRobotPartInsList().first(&RobotPartsInstance::UID, uid))
                : static_cast<bool>(store->GetWeaponInsList().first(&WeaponInstance::UID, uid));
}

}  // namespace

const Equipment* EquipmentDetails::show(bool isPart, int64_t id) {
  constexpr float iconSize = 1.4f * 1.4f;
  shown_ =
      UpgradePartsPanel::isDetailUID ? equipment(isPart, id) : equipmentRow(isPart, static_cast<int32_t>(id));
  showLock();
  if (!shown_) {
    // A UID that the player does not own leaves the page open; an owned one that still yields no
    // equipment closes it, as does an unknown master row.
    if (!UpgradePartsPanel::isDetailUID || isOwned(isPart, id)) onBackClick();  // the tables do not know it
    return nullptr;
  }
  if (!icon) icon = ButtonGiftItem::create(*IconPar, iconSize);
  icon->SetIcon(isPart ? GiftRelatedStaticFunc::Robot_Part : GiftRelatedStaticFunc::Weapon, shown_->ID, 1,
                false, false);
  icon->setLv(shown_->LV, Equipment::highestLevel);
  nameLabel->text = std::string(shown_->Name);
  const auto robot = isPart ? AssemblyCommon::CheckPartUsingRobot(shown_->UID)
                            : AssemblyCommon::CheckWeaponUsingRobot(shown_->UID);
  riftbornNameLabel->text = robot ? std::string(robot->GroupName) : "-";
  return &*shown_;
}

void EquipmentDetails::showSkills(std::initializer_list<int32_t> ids) const {
  SkillGrid skills;
  skills.grid = gridObject;
  skills.clear();
  for (const int32_t id : ids) skills.add(id);
}

// --- the lock ---

void EquipmentDetails::showLock() const {
  const bool isOwned = shown_ && shown_->UID != 0;
  lockButton->object().setActive(isOwned);
  LockSprite->object().setActive(isOwned && shown_->isLocked);
  if (isOwned) caption(lockButton, shown_->isLocked ? "[10255]" : "[10254]");
}

// It counts as locked once the server says so.
void EquipmentDetails::onLockClick() {
  if (!shown_ || locking_.isWaiting()) return;
  // Just one of the two is looked up, so the other stays null and its field in the request stays
  // empty.
  const auto part = shown_->isPart ? ownedPart(shown_->UID).item : nullptr;
  const auto weapon = shown_->isPart ? nullptr : ownedWeapon(shown_->UID).item;
  if (part || weapon)
    locking_.send(make<RequestLockCard>({.robotPartsIns = turned(part, &RobotPartsInstance::lockCard),
                                         .weaponIns = turned(weapon, &WeaponInstance::locking)}));
}

void EquipmentDetails::lockcardResponse(const Ptr<ResponseLockCard>& reply) {
  locking_.answered(reply->robotPartsIns ? reply->robotPartsIns->UID
                    : reply->weaponIns   ? reply->weaponIns->UID
                                         : 0);
  // The snapshot does not follow the store by itself. If the item is no longer found, the old
  // snapshot stays.
  if (const auto own = shown_ ? equipment(shown_->isPart, shown_->UID) : std::nullopt) shown_ = own;
  showLock();
}
