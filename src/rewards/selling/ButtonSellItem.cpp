/*
 * Fills one tile and works out the figures that a sale or a feeding adds up. The item or pilot is
 * looked up first, then begin() wipes the tile, and then marks, picture and figures are set. The
 * figures stay behind in public fields, from which SellPreviewPanel builds its totals and picks
 * its question.
 */
#include "rewards/selling/ButtonSellItem.h"

#include "core/async/GetOrAddComponent.h"
#include "core/sprites.h"
#include "core/texts/Localize.h"
#include "engine/core/Engine.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rewards/model/RewardLook.h"
#include "rules/Equipment.h"
#include "rules/formulas.h"
#include "rules/robots/ownedItems.h"
#include "ui/widgets/marks.h"
#include "ui/widgets/pilotMarks.h"
#include "wire/master/pilots.h"
#include "wire/player/inventory.h"

COMPONENT(ButtonSellItem, LevelSprite, ReinSprite, rankSprite, PilotBG, pilotType, stautsSprite, none_sprite,
          TypeLabel, pilotLevelLabel, PilotIcon)

Ref<ButtonSellItem> ButtonSellItem::Create(Object& parent) {
  return GetOrAddComponent<ButtonSellItem>(*engine::Engine::get().templates.instantiate(prefabPath, &parent));
}

void ButtonSellItem::init() {
  // Has to come first, because begin() switches none_sprite off.
  begin();
  PilotBG->sprite = "assembly_none";
  if (none_sprite) none_sprite->object().setActive(true);
}

// Nothing is shown yet but the ground.
void ButtonSellItem::begin() {
  // PilotBG is not among these marks, so whoever calls begin() has to see to the frame.
  for (const Ref<engine::Sprite>& mark : {rankSprite, LevelSprite, ReinSprite, Ref<engine::Sprite>(pilotType),
                                          Ref<engine::Sprite>(stautsSprite)})
    showSprite(mark, "");
  TypeLabel->object().setActive(false);
  if (pilotLevelLabel) pilotLevelLabel->object().setActive(false);
  if (none_sprite) none_sprite->object().setActive(false);
  PictureSlot::of(PilotIcon)->clear();
  // A part sets no money and a pilot no metal or resource, so without this a tile used again would
  // keep figures of its former content.
  rank = money = metal = resource = SellItemCnt = 0;
}

void ButtonSellItem::init(int64_t uid, sellType type, int64_t target) {
  // Set before the tile is filled, since showPilot() reads it to tell a sale from a feeding.
  m_type = type;
  if (type == sellType::parts || type == sellType::weapon) {
    if (const auto item = equipment(type == sellType::parts, uid)) showItem(*item);
  } else if (type != sellType::None) {
    showPilot(uid, target);
  }
}

void ButtonSellItem::showItem(const Equipment& item) {
  begin();
  // The look depends on the kind of thing and its master ID; the selling figures below go by UID,
  // as they belong to this one piece.
  const auto look = RewardLook::of(
      item.isPart ? GiftRelatedStaticFunc::Robot_Part : GiftRelatedStaticFunc::Weapon, item.ID);
  showSprite(LevelSprite, levelSprite(item.LV));
  showSprite(pilotType, spriteOf(Common::Reform, item.Reform));
  showSprite(rankSprite, look.letters);
  PilotBG->sprite = look.frame;
  PictureSlot::of(PilotIcon)->show(look.picture);
  rank = item.Rare;
  metal = Common::GetSellItemResourceS(item.UID, item.isPart);
  resource = Common::GetSellItemResourceC(item.UID, item.isPart);
  SellItemCnt = Common::GetSellItemItemCnt(item.UID, item.isPart);
}

void ButtonSellItem::showPilot(int64_t uid, int64_t target) {
  const auto pilot = ownedPilot(uid);
  if (!pilot) return;
  begin();
  if (pilotLevelLabel) {
    pilotLevelLabel->object().setActive(true);
    pilotLevelLabel->text = Localize::Get("[10085]", pilot.item->LV);
  }
  ::showPilot(*pilot.row, pilot.item->GrowType, pilot.item->ReinNum,
              {.icon = PilotIcon,
               .rank = rankSprite,
               .frame = PilotBG,
               .growth = pilotType,
               .reinforced = ReinSprite});
  rank = pilot.row->Rare;
  // A sale has a price and a number of reward items. A feeding has a cost instead, and its
  // SellItemCnt stays 0.
  if (m_type == sellType::pilot) {
    money = Common::GetSellPilotPrice(uid);
    SellItemCnt = Common::GetSellPilotItemCnt(uid);
  } else if (const auto fed = ownedPilot(target)) {
    // The cost comes from the grade and level of the fed pilot and the level of this one. If the
    // player does not own `target`, it stays 0.
    money = Common::GetUpgradePilotPrice(fed.row->Rare, fed.item->LV, pilot.item->LV);
    // The mark depends on whether both pilots share a pilotID.
    if (stautsSprite) stautsSprite->object().setActive(fed.item->pilotID == pilot.item->pilotID);
  }
}
