/*
 * Measures a WAV or Ogg Vorbis file without decoding it, and turns it into samples for the device
 * when asked. decode() makes the clip; samples() starts the work on a background worker, returns
 * null until a later call finds it done, and then shares one decoded copy among those who play it.
 * Nothing here locks, so calls to samples() for one clip must not overlap.
 */
#include "engine/sound/AudioClip.h"

#include "engine/core/Engine.h"
#include "engine/core/SideWork.h"
#include "engine/core/log.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/decodeSound.h"

#include <SDL_mixer.h>

namespace engine {
namespace {

constexpr float shortLength = 10;  // seconds

// A number of `size` bytes, the lowest first; 0 beyond the end.
uint64_t numberAt(std::string_view file, size_t offset, size_t size) {
  uint64_t value = 0;
  // The highest byte goes in first: the bytes 44 AC give 0xAC44, which is 44100.
  for (size_t i = size; i-- > 0;)
    value = value << 8 | (offset + i < file.size() ? static_cast<unsigned char>(file[offset + i]) : 0u);
  return value;
}

// Both return 0 for a file that is not of their kind.
double wavSeconds(std::string_view file) {
  if (!file.starts_with("RIFF") || file.find("WAVE") != 8) return 0;
  uint64_t bytesPerSecond = 0;
  for (size_t at = 12; at + 8 <= file.size();) {
    std::string_view kind = file.substr(at, 4);
    // A size beyond the end of the file is cut to what is there, so a truncated file counts only
    // the sound it has.
    uint64_t size = std::min<uint64_t>(numberAt(file, at + 4, 4), file.size() - at - 8);
    if (kind == "fmt ") bytesPerSecond = numberAt(file, at + 16, 4);
    if (kind == "data")
      return bytesPerSecond ? static_cast<double>(size) / static_cast<double>(bytesPerSecond) : 0;
    at += 8 + size + size % 2;
  }
  return 0;
}

double oggSeconds(std::string_view file) {
  size_t header = file.substr(0, 128).find("\x01vorbis");
  size_t lastPage = file.rfind("OggS");
  if (!file.starts_with("OggS") || header == file.npos || lastPage == 0) return 0;
  // The rate lies 12 bytes after the start of the marker; the last page tells how many samples
  // there are up to its end, so 441000 at 44100 makes 10 seconds.
  uint64_t samplesPerSecond = numberAt(file, header + 12, 4), samples = numberAt(file, lastPage + 6, 8);
  return samplesPerSecond && samples < uint64_t{1} << 40
             ? static_cast<double>(samples) / static_cast<double>(samplesPerSecond)
             : 0;
}

// One after the other: a battle brings dozens at once, and its frames need the other cores.
Workers& decoder() {
  static Workers one(1);
  return one;
}

}  // namespace

struct AudioClip::Samples {
  // The chunk points into `bytes` without copying them, so the two must live and go together.
  struct Decoded {
    explicit Decoded(std::string made)
        : bytes(std::move(made)),
          chunk(
              Mix_QuickLoad_RAW(reinterpret_cast<Uint8*>(bytes.data()), static_cast<Uint32>(bytes.size()))) {}
    ~Decoded() { Mix_FreeChunk(chunk); }
    Decoded(const Decoded&) = delete;

    std::string bytes;
    Mix_Chunk* chunk;  // which plays them
  };

  SideWork<std::string> work;  // reads the clip's file
  std::weak_ptr<void> played;
  std::shared_ptr<void> kept;  // of a short sound
  bool isBroken = false;
};

AudioClip::AudioClip(std::string name, std::string file, float length)
    : name_(std::move(name)),
      file_(std::move(file)),
      length_(length),
      samples_(std::make_unique<Samples>()) {}

AudioClip::~AudioClip() = default;

AudioClipHandle AudioClip::decode(std::string name, std::string file) {
  double seconds = std::max(wavSeconds(file), oggSeconds(file));
  if (!(seconds > 0)) {
    logWarning("no sound: " + name);
    return nullptr;
  }
  AudioClipHandle clip(new AudioClip(std::move(name), std::move(file), static_cast<float>(seconds)));
  if (Mixer::hasDevice() && clip->length_ < shortLength)
    clip->samples();  // its first start is not to be late
  return clip;
}

AudioClipHandle AudioClip::load(const std::string& path) {
  // For a path without a slash rfind() gives npos, and npos + 1 is 0, so the whole path becomes
  // the name.
  for (const char* kind : {".ogg", ".wav"})
    if (auto file = Engine::get().resources.bytes("sounds", path + kind))
      return decode(path.substr(path.rfind('/') + 1), std::move(*file));
  return nullptr;
}

std::shared_ptr<void> AudioClip::samples() const {
  if (auto played = samples_->played.lock()) return played;
  if (samples_->isBroken) return nullptr;
  if (!samples_->work) {
    SoundFormat device{};
    Mix_QuerySpec(&device.rate, &device.samples, &device.channels);
    // The task reads file_ through a view, which must stay valid until the work ends; name and
    // device are copied.
    const auto decode = [file = std::string_view(file_), name = name_, device] {
      std::string bytes;
      guarded("the sound " + name, [&] { bytes = decodeSound(file, device); });
      SDL_TLSCleanup();  // the library keeps its errors for each thread
      return bytes;
    };
    samples_->work = SideWork(decode, decoder());
  }
  if (!samples_->work.isDone()) return nullptr;
  std::string bytes = samples_->work.take();
  // Empty means that decoding failed; remembering it keeps later calls from trying again.
  samples_->isBroken = bytes.empty();
  if (samples_->isBroken) return nullptr;
  const auto decoded = std::make_shared<Samples::Decoded>(std::move(bytes));
  // Points to the chunk but owns the whole Decoded, bytes included.
  const std::shared_ptr<void> chunk(decoded, decoded->chunk);
  // The weak reference lets a long sound go with its last player; short ones are also kept.
  samples_->played = chunk;
  if (length_ < shortLength) samples_->kept = chunk;
  return chunk;
}

}  // namespace engine
