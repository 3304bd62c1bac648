// Makes the checksums of a PNG file right again, so that a decoder looks at what was changed in it.
#pragma once

#include "engine/crypto/digest.h"

#include <string>

namespace engine {

inline std::string withChecksums(std::string png) {
  constexpr size_t signature = 8, head = 8, tail = 4;  // of a chunk: length and kind, the checksum
  const auto number = [&](size_t at) {
    uint32_t value = 0;
    for (size_t i = at; i < at + 4; ++i) value = value << 8 | static_cast<uint8_t>(png[i]);
    return value;
  };
  if (!png.starts_with("\x89PNG")) return png;
  for (size_t at = signature; at + head + tail <= png.size();) {
    const size_t length = number(at), end = at + head + length;
    if (end + tail > png.size()) break;
    const uint32_t sum = crc32(std::string_view(png).substr(at + 4, 4 + length));
    for (size_t i = 0; i < tail; ++i) png[end + i] = static_cast<char>(sum >> (24 - 8 * i));
    at = end + tail;
  }
  return png;
}

}  // namespace engine
