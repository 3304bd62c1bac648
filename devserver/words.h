// What players write, and the names by which they know each other.
#pragma once

#include "engine/text/text.h"

namespace devserver {

// Whether these are at most so many letters. Broken text never fits.
inline bool fits(std::string_view text, size_t most) {
  return engine::isUtf8(text) && engine::codePoints(text) <= most;
}

// One line that nobody takes for anything else: texts have brackets around their codes, and who speaks for
// the system does, too.
inline bool isName(std::string_view text) {
  if (engine::trim(text).empty()) return false;
  while (!text.empty()) {
    const char32_t letter = engine::takeCodePoint(text);
    const bool isControl = letter < U' ' || (letter >= 0x7F && letter < 0xA0);
    const bool breaksLine = letter == 0x2028 || letter == 0x2029;
    if (isControl || breaksLine || letter == U'[' || letter == U']') return false;
  }
  return true;
}

// For readers these are one: saved names may have blanks around them.
inline bool isSameName(std::string_view one, std::string_view other) {
  return engine::equalIgnoringCase(engine::trim(one), engine::trim(other));
}

}  // namespace devserver
