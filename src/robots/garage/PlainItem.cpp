/*
 * Fills the common fields of a row; show takes a robot number of -1 to mean that nobody carries
 * the thing.
 */
#include "robots/garage/PlainItem.h"

#include "core/sprites.h"
#include "engine/text/format.h"
#include "ui/widgets/marks.h"

void PlainItem::setUsed(bool isUsed, int32_t robot) {
  statusSprite->object().setActive(isUsed);
  // Padded to two digits: 3 becomes "03".
  if (isUsed) UnitNo->text = engine::formatText("{0:00}", robot);
}

void PlainItem::show(const std::string& name, int32_t rare, int32_t robot) {
  nameLabel->text = name;
  setUsed(robot != unused, robot);
  showSprite(RareBG, spriteOf(Common::AsmRareBG, rare));
}
