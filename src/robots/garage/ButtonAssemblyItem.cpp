/*
 * Fills one row of a list from an id and its kind, and passes taps and holds on to the list. setUp
 * first blanks the row, then goes to showRobot or to showItem, depending on the kind. The handlers
 * made in onFirstActive read itemID, onChosen and onHeld only when they fire, so a row can be
 * filled again or given other listeners without subscribing anew.
 */
#include "robots/garage/ButtonAssemblyItem.h"

#include "assets/SoundManager.h"
#include "core/sprites.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/ui/Button.h"
#include "rules/formulas.h"
#include "rules/robots/RobotChecking.h"
#include "rules/robots/ownedItems.h"
#include "ui/buttons/LongPressDetection.h"
#include "ui/lists/teamBadges.h"
#include "ui/widgets/LoopBaseTween.h"
#include "ui/widgets/marks.h"
#include "wire/master/parts.h"
#include "wire/player/inventory.h"

COMPONENT(ButtonAssemblyItem, nameLabel, inteamLabel, statusSprite, groupSprite, LevelSprite, RareBG, arrow,
          selected, inUse, isInComplete, inteamTW)

void ButtonAssemblyItem::onFirstActive() {
  component<engine::Button>()->clicked.add(this, [this] {
    if (onChosen) onChosen(itemID);
  });
  GetOrAddComponent<LongPressDetection>(*this)->OnLongPress.add(this, [this] {
    onHeld(true, itemID);
    SoundManager::PlaySE(SoundDefine::SE_TAB);
    arrow->object().setActive(true);
  });
}

void ButtonAssemblyItem::onPress(bool isPressed) {
  // The start of a hold is told by OnLongPress, so only the release counts here. It follows short
  // taps too, so the listener can hear false without a true before it.
  if (isPressed || !onHeld) return;
  onHeld(false, itemID);
  arrow->object().setActive(false);
}

void ButtonAssemblyItem::listen(std::function<void(int64_t uid)> chosen,
                                std::function<void(bool isHeld, int64_t uid)> held) {
  onChosen = std::move(chosen);
  onHeld = std::move(held);
  // The wait goes with onHeld: 0.25 with a listener, 0 without. The long-press handler calls
  // onHeld without testing it, so change the two together.
  GetOrAddComponent<LongPressDetection>(*this)->pressWaitTime = onHeld ? WAIT_TIME : 0;
}

void ButtonAssemblyItem::setUp(int64_t uid, bool isUsed, itemType type) {
  m_itemType = type;
  itemID = uid;
  // The branches below touch only the marks of their own kind. If a weapon's row became a robot's,
  // showRobot would leave the weapon's group icon standing.
  for (const auto& mark : {statusSprite, groupSprite, LevelSprite, arrow}) mark->object().setActive(false);
  inUse->setActive(false);
  isInComplete->setActive(false);
  inteamTW->StopFlash();
  nameLabel->color = engine::Color(1, 1, 1, 1);
  if (type == itemType::unit) return showRobot(uid);
  // The kind that does not match gets an empty record, which tests false, so at most one of the
  // two blocks runs.
  if (const auto part = type == itemType::parts ? ownedPart(uid) : OwnedPart()) showItem(part, isUsed);
  if (const auto weapon = type == itemType::weapon ? ownedWeapon(uid) : OwnedWeapon()) {
    showItem(weapon, isUsed);
    showSprite(groupSprite, Common::GetWeaponIcon(weapon.row->WGroup));
    groupSprite->color = Common::GetWeaponDamageTypeColor(weapon.row->Type03);
  }
}

template <class Item>
void ButtonAssemblyItem::showItem(const Item& owned, bool isUsed) {
  nameLabel->text = std::string(owned.row->Name);
  if (isUsed) nameLabel->color = engine::Color(1, 0.92f, 0.016f, 1);
  inUse->setActive(isUsed);
  showSprite(LevelSprite, levelSprite(owned.item->LV));
  showSprite(RareBG, spriteOf(Common::AsmRareBG, owned.row->Rare));
}

void ButtonAssemblyItem::showRobot(int64_t uid) {
  const auto robot = DataManager::instance()->GetRobotInsList().first(&RobotInstance::UID, uid);
  if (!robot) return;
  nameLabel->text = robot->GroupName.empty() ? Localize::Get("[10086]") : std::string(robot->GroupName);
  showSprite(RareBG, Common::AsmRareBG[0]);
  // Whatever error the check returns, the mark is the same.
  isInComplete->setActive(RobotChecking::FromRobotInstance(robot).CheckValid() != Common::RobotError::None);
  GroupCommon::updateFlashStatus_Robot(*inteamTW, *inteamLabel, statusSprite, *robot, false, true);
}

void ButtonAssemblyItem::setAsSelected(bool isSelected) {
  // The place is set, not added to: x is -40 when selected and 0 otherwise, so repeated calls do
  // not push the row further out.
  constexpr float outwards = -40;
  engine::Vec3 place = object().localPosition();
  place.x = isSelected ? outwards : 0;
  object().setLocalPosition(place);
  selected->object().setActive(isSelected);
}
