/*
 * Plays a story's sounds by ramping their volume up and down. getAudio finds or builds one
 * AudioObject per path, in a map that Sound and Voice share. play and stop both end in fade, which
 * reads time as it starts, so time, vol and the delegate have to be set before them.
 */
#include "story/stage/AudioManager.h"

#include "assets/SoundManager.h"
#include "engine/tween/motions.h"

COMPONENT(Novel::AudioObject)

namespace Novel {

void AudioObject::set(const std::string& path, AudioType kind) {
  type = kind;
  source = object().add<engine::AudioSource>();
  source->clip = engine::AudioClip::load(path);
}

void AudioObject::play() {
  // Silent before it starts, so that nothing is heard at full volume ahead of the fade.
  source->volume = 0;
  source->play();
  fade(0, vol, false);
}

void AudioObject::stop() { fade(vol, 0, true); }

void AudioObject::fade(float from, float to, bool stops) {
  const auto isLatest = [self = Ref(this), fade = ++fades] { return self && self->fades == fade; };
  const auto arrived = [this, isLatest, stops] {
    // If play comes during a fade out, the old end must not stop the source that is sounding
    // again.
    if (!isLatest()) return;
    if (stops) source->stop();
    if (const auto notice = completeDelegate) notice();
  };
  // The player's volume is read once per fade, so a change to it is heard from the next fade on.
  // At 0.8, a ramp value of 0.5 gives 0.4; without a SoundManager the sound stays silent.
  const Ref<SoundManager> device = SoundManager::Instance();
  const float players = !device                  ? 0
                        : type == AudioType::Bgm ? device->GLOBAL_BGM_VOLUME * SoundManager::BGM_VOLUME_LIMIT
                                                 : device->GLOBAL_SE_VOLUME;
  engine::runValue(this, from, to, {.seconds = time, .ease = engine::Ease::linear, .end = arrived},
                   [this, isLatest, players](float value) {
                     if (isLatest()) source->volume = value * players;
                   });
}

Ref<AudioObject> AudioManager::getAudio(const std::string& path, AudioType type) {
  // A reference into the map, so the assignment below fills the entry itself.
  Ref<AudioObject>& audio = getDic(type)[path];
  if (!audio) {
    audio = Object::make(path)->add<AudioObject>();
    audio->set(path, type);
  }
  return audio;
}

bool AudioManager::stopAudio(const std::string& path, AudioType type, float time, const Action& notice) {
  // A named sound is made if it is missing, so the loop finds it and the caller gets its notice.
  if (!path.empty()) getAudio(path, type);
  bool hasStopped = false;
  for (const auto& [name, audio] : getDic(type)) {
    if (!audio || (!path.empty() && name != path)) continue;
    audio->time = time;
    audio->completeDelegate = notice;
    audio->stop();
    hasStopped = true;
  }
  return hasStopped;
}

}  // namespace Novel
