/*
 * Finds sprite names and puts them on marks; an empty name hides its mark.
 */
#include "ui/widgets/marks.h"

#include "core/sprites.h"

#include <algorithm>

// Levels beyond the list take its last sprite, and level 0 or below takes none: with five sprites,
// level 7 gives index 4.
std::string levelSprite(int32_t level) {
  return spriteOf(Common::PlusIcon, std::min<int32_t>(level, Common::PlusIcon.size()) - 1);
}

void showSprite(const Ref<engine::Sprite>& mark, const std::string& name) {
  if (!mark) return;
  mark->object().setActive(!name.empty());
  mark->sprite = name;
}
