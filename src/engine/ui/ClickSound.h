// Plays a sound when its object is clicked. A button that is switched off makes none.
#pragma once

#include "engine/input/TouchReceiver.h"
#include "engine/sound/AudioClip.h"

namespace engine {

class ClickSound : public Component, public TouchReceiver {
 public:
  AudioClipHandle clip;
  float volume = 1;

  void onClick() override;
};

}  // namespace engine
