// What players write.
#pragma once

#include "engine/text/text.h"

namespace devserver {

// Whether these are at most so many letters. Broken text never fits.
inline bool fits(std::string_view text, size_t most) {
  return engine::isUtf8(text) && engine::codePoints(text) <= most;
}

}  // namespace devserver
