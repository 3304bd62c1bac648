/*
 * Draws a part or weapon on a card: frame and grade from `Rare`, then the reform mark, level mark,
 * name and picture. The level is passed separately, so a card can show another one than the item
 * has.
 */
#include "robots/workshop/EquipmentView.h"

#include "assets/ImageManager.h"
#include "core/sprites.h"
#include "ui/widgets/PictureSlot.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/marks.h"

COMPONENT(EquipmentView, Icon, BG, rankSprite, LevelSprite, ReformSprite, NameLabel)

void EquipmentView::show(const Equipment& item, int32_t level) {
  showSprite(BG, spriteOf(Common::RareFrame, item.Rare));
  showSprite(rankSprite, spriteOf(Common::RareText, item.Rare));
  showSprite(ReformSprite, spriteOf(Common::Reform, item.Reform));
  showSprite(LevelSprite, levelSprite(level));
  if (NameLabel) writeOn(Ref<engine::Label>(NameLabel), item.Name);
  // Parts and weapons have separate picture requests, though both go by `PINID`.
  PictureSlot::of(Icon)->show([&](PictureSlot::Answer answer) {
    ImageManager& images = *ImageManager::Instance();
    item.isPart ? images.PerpareRobotPartIcon(item.PINID, std::move(answer))
                : images.PerpareWeaponIcon(item.PINID, std::move(answer));
  });
}
