/*
 * Switches a row between its content and its empty text, and puts bosses' pictures into rows.
 */
#include "events/raids/RaidRow.h"

#include "core/async/GetOrAddComponent.h"
#include "engine/core/Engine.h"
#include "engine/ui/Label.h"
#include "rewards/model/ButtonGiftItem.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "ui/widgets/captions.h"
#include "wire/master/events.h"

// Exactly one of the two parts is active afterwards. Callers must stop on false, before they read
// their data.
bool RaidRow::fill(bool hasContent, const std::string& why) const {
  NorPart->setActive(hasContent);
  NoPart->setActive(!hasContent);
  if (!hasContent) caption(NoPart->componentInChildren<engine::Label>(true), why);
  return hasContent;
}

// Pictures of robots show them from head to foot: of a giant, the upper half tells enough.
void showBoss(Ref<ButtonGiftItem>& icon, const Ref<Object>& place, const EventBossDS& boss) {
  if (!icon)
    icon = GetOrAddComponent<ButtonGiftItem>(
        *engine::Engine::get().templates.instantiate("prefabs/StrongEnemy/Boss Picture", place.get()));
  icon->SetIcon(boss.iconType, boss.iconID, 1, false, true);
  icon->setRankSprite(-1);
  icon->setReformIcon(-1);
  const bool isRobot = boss.iconType == GiftRelatedStaticFunc::Robot_Part;
  // The part is x, y, width and height in fractions: a robot shows x from 0.235 to 0.765 and y
  // from 0.45 to 0.95, anything else the whole picture.
  icon->textureIcon->part = isRobot ? engine::Rect{0.235f, 0.45f, 0.53f, 0.5f} : engine::Rect{0, 0, 1, 1};
}
