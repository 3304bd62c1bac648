// The way to the loudspeakers. Sounds play silently until the window program opens the device, and stay
// silent where there is none.
#pragma once

#include "engine/core/Ref.h"
#include "engine/sound/Voice.h"

#include <vector>

namespace engine {

class Mixer : public Tracked {
 public:
  Mixer();
  ~Mixer() override;

  bool openDevice();  // false, with a warning in the log, if there is none
  static bool hasDevice();

  // A click, a chime: heard to its end whatever becomes of the widget that made it.
  void playOnce(AudioClipHandle clip, float volume = 1);

 private:
  void step();
  void setPaused(bool isPaused);  // the whole client, while it is in the background

  std::vector<std::unique_ptr<Voice>> once_;
};

}  // namespace engine
