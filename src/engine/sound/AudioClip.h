// A sound as it was recorded: a WAV or Ogg Vorbis file in memory. Its length is known at once, also without a
// sound device; for a device it is decoded in the background. Music stays decoded only while it is played:
// each minute takes ten megabytes.
#pragma once

#include "engine/core/Setting.h"

#include <memory>
#include <string>

namespace engine {

class AudioClip;
using AudioClipHandle = std::shared_ptr<const AudioClip>;

class AudioClip {
 public:
  // Null if the file is neither kind, or damaged.
  static AudioClipHandle decode(std::string name, std::string file);
  // The sound "<path>.ogg" or "<path>.wav" that the client ships; null if it has none.
  static AudioClipHandle load(const std::string& path);
  ~AudioClip();

  const std::string& name() const { return name_; }  // the last part of its path
  float length() const { return length_; }           // in seconds

  // The device's own form of the sound, or null while it is not ready. Asking for it starts the work. Whoever
  // plays it holds it.
  std::shared_ptr<void> samples() const;

 private:
  struct Samples;
  AudioClip(std::string name, std::string file, float length);

  std::string name_, file_;
  float length_;
  std::unique_ptr<Samples> samples_;
};

// Templates name a clip by its path.
template <>
struct Setting<AudioClipHandle> {
  static void read(AudioClipHandle& clip, const Json& json, const Binder&) {
    clip = AudioClip::load(json.asText());
  }
  static void repoint(AudioClipHandle&, const Remap&) {}
};

}  // namespace engine
