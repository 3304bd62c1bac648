/*
 * Puts up to three rewards on their tiles and reports the tapped one to the caller.
 */
#include "rewards/items/VecButtonItem.h"

#include "engine/view/Collider.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "ui/buttons/setClick.h"
#include "ui/widgets/captions.h"

COMPONENT(VecButtonItem, tiles, icons, names)

void VecButtonItem::OninitDo() {
  // A collider on the icon would take the touch away from the tile around it.
  for (const auto& icon : icons)
    if (const auto touchArea = icon->component<engine::Collider>()) touchArea->setEnabled(false);
}

void VecButtonItem::show(const std::array<Vector3L, perRow>& rewards,
                         const std::function<void(const Vector3L&)>& onClick) {
  for (size_t i = 0; i < perRow; ++i) {
    // Copied, because the click handler outlives the caller's array.
    const Vector3L reward = rewards.at(i);
    tiles.at(i)->object().setActive(reward.x != GiftRelatedStaticFunc::None);
    if (reward.x == GiftRelatedStaticFunc::None) continue;
    // SetIcon draws the icon and also returns the name for the label.
    writeOn(names.at(i), icons.at(i)->SetIcon(reward.x, reward.y, reward.z, false, false));
    setClick(tiles.at(i), this, [onClick, reward] { onClick(reward); });
  }
}
