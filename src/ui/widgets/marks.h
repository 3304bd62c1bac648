// The little sprites that tell of a thing: its grade, its level, its nation. Numbers come from data, and one
// that has no sprite simply shows none.
//
//   showSprite(rankSprite, spriteOf(Common::RareText, row->Rare));
#pragma once

#include "core/prelude.h"
#include "engine/ui/Sprite.h"

#include <string>

template <class Sprites>
std::string spriteOf(const Sprites& sprites, int32_t number) {
  return number >= 0 && static_cast<size_t>(number) < sprites.size() ? sprites[static_cast<size_t>(number)]
                                                                     : "";
}

std::string levelSprite(int32_t level);  // of a part or weapon; from level 2 on

// Without a name the mark is hidden. A template may leave it out.
void showSprite(const Ref<engine::Sprite>& mark, const std::string& name);
