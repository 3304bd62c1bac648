/*
 * Turns a sound file in memory into bare samples of the wanted format. The first four bytes choose
 * the Ogg decoder; everything else goes to SDL's WAV loader, which refuses what it does not know.
 * Either result passes through SDL's converter, unless it has the wanted format already.
 */
#include "engine/sound/decodeSound.h"

#include <SDL_audio.h>
#include <memory>
#include <stdexcept>
#include <vorbis/vorbisfile.h>

namespace engine {
namespace {

// Files come from servers, and a few bytes can stand for hours: a quarter of an hour fits. The mixer's own
// loader believes them, and multiplies their sizes in 32 bits.
constexpr size_t mostBytes = size_t{256} << 20;

struct Decoded {
  SoundFormat format;
  std::string bytes;
};

Decoded decodeWav(std::string_view file) {
  SDL_AudioSpec spec{};
  Uint8* bytes = nullptr;
  Uint32 size = 0;
  // The 1 lets SDL close its reader, also when loading fails.
  if (!SDL_LoadWAV_RW(SDL_RWFromConstMem(file.data(), static_cast<int>(file.size())), 1, &spec, &bytes,
                      &size))
    throw std::runtime_error(SDL_GetError());
  const std::unique_ptr<Uint8, void (*)(Uint8*)> end(bytes, SDL_FreeWAV);
  return {{spec.format, spec.channels, spec.freq}, {reinterpret_cast<const char*>(bytes), size}};
}

// Works like fread for vorbisfile: the view at source shrinks by what was taken, and 0 at its end
// says that nothing is left.
size_t takeBytes(void* to, size_t size, size_t count, void* source) {
  auto& rest = *static_cast<std::string_view*>(source);
  const size_t taken = rest.copy(static_cast<char*>(to), size * count);
  rest.remove_prefix(taken);
  return taken / size;
}

Decoded decodeOgg(std::string_view file) {
  OggVorbis_File ogg{};
  // Without a function to seek, vorbisfile reads from front to back. It moves the start of file
  // itself, which is of no use afterwards.
  if (ov_open_callbacks(&file, &ogg, nullptr, 0, {takeBytes, nullptr, nullptr, nullptr}))
    throw std::runtime_error("this is no Ogg Vorbis");
  const std::unique_ptr<OggVorbis_File, int (*)(OggVorbis_File*)> end(&ogg, ov_clear);
  const vorbis_info& info = *ov_info(&ogg, -1);
  Decoded sound{{AUDIO_S16LSB, info.channels, static_cast<int>(info.rate)}, {}};
  constexpr int lowestFirst = 0, ofSample = 2, isSigned = 1;
  char bytes[16 << 10];
  for (int part = 0, first = 0;;) {
    const long count = ov_read(&ogg, bytes, sizeof bytes, lowestFirst, ofSample, isSigned, &part);
    // A gap in the data; what follows it may still be decoded.
    if (count == OV_HOLE) continue;
    if (count <= 0 || part != first) return sound;  // another part may have another format
    sound.bytes.append(bytes, static_cast<size_t>(count));
    // Checked after each part, so the text exceeds the limit by one buffer at most.
    if (sound.bytes.size() > mostBytes) throw std::runtime_error("the sound is too long");
  }
}

}  // namespace

std::string decodeSound(std::string_view file, const SoundFormat& wanted) {
  Decoded sound = file.starts_with("OggS") ? decodeOgg(file) : decodeWav(file);
  const SoundFormat& is = sound.format;
  SDL_AudioCVT way{};
  // SDL takes the channels as 8 bits: 257 would turn into 1.
  if (is.channels > UINT8_MAX ||
      SDL_BuildAudioCVT(&way, is.samples, static_cast<Uint8>(is.channels), is.rate, wanted.samples,
                        static_cast<Uint8>(wanted.channels), wanted.rate) < 0)
    throw std::runtime_error("no device plays this");
  if (!way.needed) return std::move(sound.bytes);
  // One sample for each channel: 16 bits and 2 channels make 4 bytes. An incomplete frame at the
  // end is cut off, 4099 bytes becoming 4096.
  const size_t frame = static_cast<size_t>(SDL_AUDIO_BITSIZE(is.samples) / 8 * is.channels);
  const size_t size = sound.bytes.size() / frame * frame;
  // Divides the limit, as a product might overflow: with a len_mult of 4, 64 MiB may come in. It
  // also makes the size fit into SDL's int.
  if (size > mostBytes / static_cast<size_t>(way.len_mult)) throw std::runtime_error("the sound is too long");
  // SDL converts in place and needs this room for steps between. The pointer is taken afterwards,
  // because growing may move the bytes.
  sound.bytes.resize(size * static_cast<size_t>(way.len_mult));
  way.buf = reinterpret_cast<Uint8*>(sound.bytes.data());
  way.len = static_cast<int>(size);
  if (SDL_ConvertAudio(&way)) throw std::runtime_error(SDL_GetError());
  sound.bytes.resize(static_cast<size_t>(way.len_cvt));
  return std::move(sound.bytes);
}

}  // namespace engine
