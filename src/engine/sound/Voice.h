// One sound on its way: a clip that starts, moves on with real time, and ends after its length. It does all
// that without a sound device too, and is heard as soon as there is one.
#pragma once

#include "engine/sound/AudioClip.h"

namespace engine {

class Voice {
 public:
  Voice() = default;
  ~Voice() { stop(); }
  Voice(const Voice&) = delete;
  Voice& operator=(const Voice&) = delete;

  void play(AudioClipHandle clip, bool isLooped);  // from its beginning; null stops
  void stop();
  void setPaused(bool isPaused);
  void setVolume(float volume);  // 0 to 1
  void step(float seconds);

  bool isPlaying() const { return isPlaying_ && !isPaused_; }
  float time() const { return static_cast<float>(time_); }  // within the clip
  bool isHeard() const;                                     // by the device, which may be a moment behind

 private:
  friend class Mixer;
  void sound();
  bool ownsChannel() const;

  AudioClipHandle clip_;
  bool isPlaying_ = false, isLooped_ = false, isPaused_ = false;
  float volume_ = 1;
  double time_ = 0;
  int channel_ = -1;  // of the device
};

}  // namespace engine
