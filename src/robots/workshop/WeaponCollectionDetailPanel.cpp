/*
 * Shows a catalogue weapon from `weaponData`, which has to be set before `init` runs. The figures
 * come from `WeaponFigures`, while name, rarity, skills and icon are filled in here.
 */
#include "robots/workshop/WeaponCollectionDetailPanel.h"

#include "core/sprites.h"
#include "pilots/SkillGrid.h"
#include "rewards/model/ButtonGiftItem.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "ui/panels/ScreenManager.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/marks.h"
#include "wire/master/parts.h"

COMPONENT(WeaponCollectionDetailPanel, BackButton, nameLabel, rankSprite, btnItemPar, ThreeeeegridObject,
          atkLabel, atkTimeLabel, timeLabel, hitLabel, cdLabel, rangeLabel, counterLabel, type01Label,
          BigTypeLabel, type03Label, costLabel, costCaption, atkCaption, timeCaption, hitCaption, cdCaption,
          rangeCaption, counterCaption, type01Caption, bigGroupCaption, type03Caption, init)

void WeaponCollectionDetailPanel::init() {
  instance = this;
  if (!weaponData) return HidePanel();
  const WeaponDSData& row = *weaponData;
  // A catalogue row belongs to nobody and has no level, so the figures are those of level 1.
  showFigures(row, 1);
  writeOn(nameLabel, row.Name);
  showSprite(rankSprite, spriteOf(Common::RareText, row.Rare));
  SkillGrid skills;
  skills.grid = ThreeeeegridObject;
  // Emptied first, or another `init` would add its skills to those of the weapon before.
  skills.clear();
  for (const int32_t id : {row.IconID, row.IconID2, row.IconID3}) skills.add(id);
  // The icon is made once and then given the new weapon on later calls.
  if (!mainIcon) mainIcon = ButtonGiftItem::create(*btnItemPar, 1);
  mainIcon->SetIcon(GiftRelatedStaticFunc::Weapon, row.ID, 1, false, false);
  ScreenManager::instance()->HideLoading(0);
}
