/*
 * Shows an owned part or weapon on a tile and works out what its sale brings. Choosing an item
 * first blanks the tile through the plain init, then draws over it, so a tile can be used again
 * for another item.
 */
#include "robots/workshop/ButtonSellItem.h"

#include "assets/ImageManager.h"
#include "core/sprites.h"
#include "robots/rules/ownedItems.h"
#include "rules/formulas.h"
#include "ui/widgets/PictureSlot.h"
#include "ui/widgets/marks.h"
#include "wire/master/parts.h"
#include "wire/player/inventory.h"

COMPONENT(ButtonSellItem, LevelSprite, ReinSprite, rankSprite, PilotBG, pilotType, stautsSprite, none_sprite,
          TypeLabel, pilotLevelLabel, PilotIcon)

void ButtonSellItem::init() {
  // The optional marks are wrapped as Ref so that the list has a single type.
  for (const Ref<engine::Sprite>& mark : {rankSprite, LevelSprite, ReinSprite, Ref<engine::Sprite>(pilotType),
                                          Ref<engine::Sprite>(stautsSprite)})
    showSprite(mark, "");
  if (TypeLabel) TypeLabel->object().setActive(false);
  PictureSlot::of(PilotIcon)->clear();
  PilotBG->sprite = "assembly_none";
  if (none_sprite) none_sprite->object().setActive(true);
  rank = money = metal = resource = SellItemCnt = 0;
}

void ButtonSellItem::init(int64_t uid, sellType type) {
  // The type is recorded even if the lookup below finds nothing. Other types than parts and weapon
  // are only recorded.
  m_type = type;
  if (type == sellType::parts) {
    if (const auto part = ownedPart(uid)) showItem(part, true);
  } else if (type == sellType::weapon) {
    if (const auto weapon = ownedWeapon(uid)) showItem(weapon, false);
  }
}

// Owned parts and weapons name their members alike, so one body serves both; isPart decides where
// the calls differ.
template <class Item>
void ButtonSellItem::showItem(const Item& owned, bool isPart) {
  // Clears what the last item left, money included, which stays 0 here.
  init();
  if (none_sprite) none_sprite->object().setActive(false);
  if (pilotLevelLabel) pilotLevelLabel->object().setActive(false);
  showSprite(LevelSprite, levelSprite(owned.item->LV));
  showSprite(pilotType, spriteOf(Common::Reform, owned.row->Reform));
  rank = owned.row->Rare;
  showSprite(rankSprite, spriteOf(Common::RareText, rank));
  PilotBG->sprite = spriteOf(Common::RareFrame, rank);
  PictureSlot::of(PilotIcon)->show([&](PictureSlot::Answer answer) {
    ImageManager& images = *ImageManager::Instance();
    // Only one branch runs, so the answer is moved once.
    isPart ? images.PerpareRobotPartIcon(owned.row->PINID, std::move(answer))
           : images.PerpareWeaponIcon(owned.row->PINID, std::move(answer));
  });
  const int64_t uid = owned.item->UID;
  metal = Common::GetSellItemResourceS(uid, isPart);
  resource = Common::GetSellItemResourceC(uid, isPart);
  SellItemCnt = Common::GetSellItemItemCnt(uid, isPart);
}
