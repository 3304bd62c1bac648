// The little sprites that tell of a thing: its grade, its level, its nation. Numbers come from data, and one
// that has no sprite simply shows none.
//
//   showSprite(rankSprite, spriteOf(Common::RareText, row->Rare));
#pragma once

#include "core/prelude.h"
#include "engine/ui/Sprite.h"

#include <array>
#include <string>

template <class Sprites>
std::string spriteOf(const Sprites& sprites, int32_t number) {
  return number >= 0 && static_cast<size_t>(number) < sprites.size() ? sprites[static_cast<size_t>(number)]
                                                                     : "";
}

std::string levelSprite(int32_t level);  // of a part or weapon; from level 2 on

// Without a name the mark is hidden. A template may leave it out.
void showSprite(const Ref<engine::Sprite>& mark, const std::string& name);

// The sign of a skill or status: its ground and two layers. All come out of the downloaded atlas where the
// edition has one, else out of the sprites' own.
void showSign(const std::array<Ref<engine::Sprite>, 3>& layers, const std::string& ground,
              const std::string& icon1, const std::string& icon2);
