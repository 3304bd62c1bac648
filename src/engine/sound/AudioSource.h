// Plays one clip at a time. Playing starts at the beginning, whatever was heard before; a new clip, and a new
// loop flag, count from the next start, volume and mute at once. Switching the object off stops it.
#pragma once

#include "engine/core/Object.h"
#include "engine/sound/Voice.h"

namespace engine {

class AudioSource : public Component {
 public:
  AudioClipHandle clip;
  float volume = 1;  // 0 to 1
  bool mute = false;
  bool loop = false;
  bool playsAtOnce = false;  // when it becomes active

  void play();
  void stop() { voice_.stop(); }
  void pause() { voice_.setPaused(true); }
  void resume() { voice_.setPaused(false); }

  bool isPlaying() const { return voice_.isPlaying(); }
  float time() const { return voice_.time(); }  // seconds within the clip
  bool isHeard() const { return voice_.isHeard(); }

  void onEnabled() override;
  void onLateStep() override;
  void onDisabled() override { stop(); }

 private:
  void applyVolume() { voice_.setVolume(mute ? 0 : volume); }

  Voice voice_;
};

}  // namespace engine
