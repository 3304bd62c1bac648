/*
 * Decodes the text code point by code point and encodes it anew, so a broken byte sequence comes
 * out as U+FFFD too.
 */
#include "engine/text/printable.h"

#include "engine/text/text.h"

namespace engine {

std::string printable(std::string_view text) {
  std::string shown;
  while (!text.empty()) {
    const char32_t letter = takeCodePoint(text);
    const bool isControl =
        (letter < 0x20 && letter != '\t' && letter != '\n') || (letter >= 0x7F && letter < 0xA0);
    appendCodePoint(shown, isControl ? U'\uFFFD' : letter);
  }
  return shown;
}

}  // namespace engine
