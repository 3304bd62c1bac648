// Makes of a WAV or Ogg Vorbis file what a sound device plays.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

struct SoundFormat {
  uint16_t samples;  // as SDL numbers them
  int channels, rate;
};

// Throws if the file is neither kind, damaged, or would fill the memory.
std::string decodeSound(std::string_view file, const SoundFormat& wanted);

}  // namespace engine
