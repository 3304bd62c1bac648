#include "engine/sound/AudioSource.h"

#include "engine/core/Engine.h"
#include "engine/sound/Mixer.h"

namespace engine {

COMPONENT(AudioSource, clip, volume, mute, loop, playsAtOnce, play, stop, pause, resume)

void AudioSource::play() {
  module<Mixer>();  // listens for the client going to the background
  applyVolume();
  voice_.play(isActive() ? clip : nullptr, loop);
}

void AudioSource::onEnabled() {
  if (playsAtOnce) play();
}

void AudioSource::onLateStep() {
  applyVolume();
  voice_.step(Engine::get().clock.realDelta());
}

}  // namespace engine
