/*
 * Readies a row when it first becomes active, and tests against the list's panel whether the row
 * can be seen.
 */
#include "ui/lists/InfiniteItemBehavior.h"

#include "engine/ui/Panel.h"
#include "engine/ui/Widget.h"
#include "engine/view/Collider.h"
#include "ui/lists/InfiniteListPopulator.h"

COMPONENT(InfiniteItemBehavior, backgroundSprite)

void InfiniteItemBehavior::onFirstActive() {
  object().setLocalScale({1, 1, 1});
  thisCollider = componentInChildren<engine::Collider>(true);
}

// A row without a cover, a list or a panel counts as not visible, as does an inactive one.
bool InfiniteItemBehavior::verifyVisibility() const {
  const auto cover =
      backgroundSprite ? Ref<engine::Widget>(backgroundSprite) : componentInChildren<engine::Widget>();
  const engine::Panel* panel = listPopulator ? listPopulator->panel() : nullptr;
  return panel && cover && object().isActive() && panel->shows(*cover);
}
