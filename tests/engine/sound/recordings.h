// Small sound files.
#pragma once

#include "engine/system/files.h"

#include <string>

namespace engine {

// Silence; at the usual rate, a second for each 1,000 bytes.
inline std::string wav(uint32_t bytes, uint32_t rate = 1000) {
  const auto number = [](uint32_t value, int size) {
    return std::string(reinterpret_cast<char*>(&value), size);
  };
  return "RIFF" + number(36 + bytes, 4) + "WAVEfmt " + number(16, 4) + number(1, 2) + number(1, 2) +
         number(rate, 4) + number(rate, 4) + number(1, 2) + number(8, 2) + "data" + number(bytes, 4) +
         std::string(bytes, '\x80');
}

inline std::string ogg() { return *readFile(SOURCE_DIR "/tests/engine/sound/quarter-second.ogg"); }

// With what each page of an Ogg file has as its checksum, so that damage behind it is read.
inline std::string withPageChecksums(std::string file) {
  constexpr size_t checksum = 22, pieces = 26, head = 27;
  for (size_t page = file.find("OggS"); page < file.size(); page = file.find("OggS", page + 1)) {
    if (file.size() - page < head) break;
    const auto count = static_cast<uint8_t>(file[page + pieces]);
    size_t end = page + head + count;
    for (size_t i = 0; i < count && page + head + i < file.size(); ++i)
      end += static_cast<uint8_t>(file[page + head + i]);
    file.replace(page + checksum, 4, 4, '\0');
    uint32_t sum = 0;
    for (size_t i = page; i < std::min(end, file.size()); ++i) {
      sum ^= static_cast<uint32_t>(static_cast<uint8_t>(file[i])) << 24;
      for (int bit = 0; bit < 8; ++bit) sum = sum & 0x80000000 ? sum << 1 ^ 0x04C11DB7 : sum << 1;
    }
    file.replace(page + checksum, 4, reinterpret_cast<const char*>(&sum), 4);
  }
  return file;
}

}  // namespace engine
