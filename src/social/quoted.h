// What a player has written, as a part of a text of ours: colour codes in it would colour the rest as well.
// Where it stands alone, its label has `colorCodes` off instead.
#pragma once

#include "engine/draw/text.h"

#include <string>

inline std::string quoted(std::string words) {
  for (std::string plain; (plain = engine::withoutColorCodes(words)) != words;)
    words = plain;  // some hide in others
  return words;
}
