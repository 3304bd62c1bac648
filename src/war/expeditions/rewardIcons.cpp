/*
 * Puts gift icons into a grid, singly or as a list that replaces the present children and is
 * returned in the order of the rewards.
 */
#include "war/expeditions/rewardIcons.h"

#include "engine/ui/Grid.h"
#include "rewards/model/ButtonGiftItem.h"
#include "rewards/model/GiftRelatedStaticFunc.h"

Ref<ButtonGiftItem> addIcon(engine::Grid& grid, const TICU& reward, float size) {
  const auto icon = ButtonGiftItem::create(grid.object(), size);
  GiftRelatedStaticFunc::universial_setGiftIcon(reward.type, reward.id, reward.count, icon, true, true,
                                                false);
  icon->setGdata(reward.type, reward.id, reward.count);
  grid.place();
  return icon;
}

std::vector<Ref<ButtonGiftItem>> showIcons(engine::Grid& grid, const std::vector<TICU>& rewards, float size) {
  while (grid.object().childCount() > 0) {
    Object& old = grid.object().child(0);
    // Detached first so that childCount falls at once and the loop ends, whenever the destruction
    // itself takes place.
    old.setParent(nullptr);
    old.destroy();
  }
  std::vector<Ref<ButtonGiftItem>> icons;
  for (const TICU& reward : rewards) icons.push_back(addIcon(grid, reward, size));
  return icons;
}
