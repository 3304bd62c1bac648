// Sounds that belong to a story, each by the path of its file. Those that scripts name as the rest of the
// game does are played by the SoundManager.
#pragma once

#include "core/prelude.h"
#include "engine/core/OrderedMap.h"
#include "engine/sound/AudioSource.h"

namespace Novel {

enum class AudioType { Bgm, Sound, Voice };

class AudioObject : public Component {
 public:
  float vol = 1;                           // as loud as it gets
  float time = 0;                          // that the next fade takes
  std::function<void()> completeDelegate;  // at its end

  void set(const std::string& path, AudioType type);
  void setLoop(bool loop) { source->loop = loop; }
  void play();
  void stop();

 private:
  void fade(float from, float to, bool stops);

  Ref<engine::AudioSource> source;
  AudioType type = AudioType::Sound;
  int fades = 0;
};

class AudioManager {
 public:
  using Objects = engine::OrderedMap<std::string, Ref<AudioObject>>;
  using Action = std::function<void()>;

  Ref<AudioObject> getAudio(const std::string& path, AudioType type);  // made when it is missing
  // All of a type without a path. False when there is none, and so no notice will come.
  bool stopAudio(const std::string& path, AudioType type, float time, const Action& notice);

 private:
  Objects& getDic(AudioType type) { return type == AudioType::Bgm ? dicBgm : dicSound; }

  Objects dicBgm, dicSound;
};

}  // namespace Novel
