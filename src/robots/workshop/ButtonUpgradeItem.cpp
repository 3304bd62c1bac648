/*
 * Fills a workshop tile with an owned part, an owned weapon or a stack of items. The mode given to
 * init decides where the UID is looked up; if nothing is found the tile is hidden. Otherwise the
 * matching show method draws it, both ending in showLook, and checkStauts then decides whether it
 * is blocked, from the UID and mode that init stored.
 */
#include "robots/workshop/ButtonUpgradeItem.h"

#include "core/sprites.h"
#include "data/store/DataManager.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rewards/model/RewardLook.h"
#include "robots/workshop/UpgradePartsPanel.h"
#include "rules/Equipment.h"
#include "rules/robots/AssemblyCommon.h"
#include "rules/robots/ownedItems.h"
#include "ui/lists/teamBadges.h"
#include "ui/widgets/LoopBaseTween.h"
#include "ui/widgets/marks.h"
#include "wire/player/inventory.h"
#include "wire/player/items.h"

COMPONENT(ButtonUpgradeItem, nameLabel, numLabel, LevelSprite, ReformSprite, planRare)
COMPONENT(VecBtnUpgradeItem, btn1, btn2, btn3)

namespace {

using Gift = GiftRelatedStaticFunc;
using Action = UpgradePartsPanel::curAction;

}  // namespace

void ButtonUpgradeItem::init(int64_t uid, typeMode type, bool isVaild) {
  savedBlock = !isVaild;
  itemUID = uid;
  m_typeMode = type;
  const bool isPart = type == typeMode::partsMode;
  // The mode lets at most one of item and stack be found, so only one of the show methods runs
  // below.
  const auto item = isPart || type == typeMode::weaponMode ? equipment(isPart, uid) : std::nullopt;
  const auto stack = type == typeMode::itemMode
                         ? DataManager::instance()->GetItemInsList().first(&ItemInstance::UID, uid)
                         : nullptr;
  // A stack that has been used up counts as missing.
  object().setActive(item || (stack && stack->Count > 0));
  // A hidden tile keeps its old contents, as the next successful init draws them anew.
  if (!object().isActiveSelf()) return;
  showPicked(false);
  showSprite(planRare, "");
  if (item) showEquipment(*item);
  if (stack) showItem(*stack);
  checkStauts();
}

void ButtonUpgradeItem::showEquipment(const Equipment& item) {
  nameLabel->text = std::string(item.Name);
  // Hiding the parent takes away whatever surrounds the number as well.
  numLabel->object().parent()->setActive(false);
  showSprite(LevelSprite, levelSprite(item.LV));
  showSprite(ReformSprite, spriteOf(Common::Reform, item.Reform));
  showLook(RewardLook::of(item.isPart ? Gift::Robot_Part : Gift::Weapon, item.ID));
}

void ButtonUpgradeItem::showItem(const ItemInstance& item) {
  const auto look = RewardLook::of(Gift::StackItem, item.ItemID);
  nameLabel->text = look.name;
  // The count appears from two upwards; a single item goes without.
  numLabel->object().parent()->setActive(item.Count > 1);
  numLabel->text = std::to_string(item.Count);
  // Stacks have no level or reform, so marks from equipment shown here before must go.
  for (const auto& mark : {LevelSprite, ReformSprite}) showSprite(mark, "");
  showSprite(planRare, look.blueprintMark);
  showLook(look);
}

void ButtonUpgradeItem::showLook(const RewardLook& look) {
  showSprite(rankSprite, look.letters);
  PilotBG->sprite = look.frame;
  PictureSlot::of(PilotIcon)->show(look.picture);
}

// Locked things are neither sold nor used up, but may be enhanced; those whose team is away may not.
void ButtonUpgradeItem::checkStauts() {
  const bool isPart = m_typeMode == typeMode::partsMode;
  // Looked up afresh, so a lock or team that changed since init is taken into account.
  const auto item = isPart || m_typeMode == typeMode::weaponMode ? equipment(isPart, itemUID) : std::nullopt;
  const auto carrier = !item    ? nullptr
                       : isPart ? AssemblyCommon::CheckPartUsingRobot(itemUID)
                                : AssemblyCommon::CheckWeaponUsingRobot(itemUID);
  // Stopped first, because without a carrier the call below is skipped and an old flash would go
  // on.
  flashSwich->StopFlash();
  // The call both updates the team marks and returns the state compared here.
  const bool isAway =
      carrier && GroupCommon::updateFlashStatus_Robot(*flashSwich, *inTeamLabel, StautsSprite, *carrier,
                                                      false, false) == GroupCommon::InUseDef::InTeamLock;
  const bool isLocked = item && item->isLocked;
  LockIcon->object().setActive(isLocked);
  const auto& workshop = UpgradePartsPanel::instance;
  // Without an open workshop nothing is being given away, so only the team counts.
  const bool isGivenAway =
      workshop && (workshop->m_action == Action::sell || workshop->m_action == Action::material);
  // A locked part is blocked while selling, yet free for enhancing unless its team is away. A
  // stack has neither lock nor carrier and so is not blocked here.
  OnOffBlock(isGivenAway ? isLocked : isAway);
}
