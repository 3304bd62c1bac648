/*
 * A voice keeps its own time and borrows a channel of SDL_mixer while the device is open; a table
 * shared by all voices says who borrowed which channel. Voice::step() counts the time and calls
 * sound(), which looks for a channel again at each step until it gets one. The Mixer steps the
 * voices of playOnce() at the end phase, and pauses or resumes the whole table with the client.
 */
#include "engine/sound/Mixer.h"

#include "engine/core/Engine.h"
#include "engine/core/log.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <algorithm>

namespace engine {
namespace {

bool isOpen = false;

// What plays on each channel of the device. One that ended by itself may serve another voice by now.
struct Channel {
  const Voice* owner = nullptr;
  // Keeps the chunk in memory while the device reads it, even if the voice and its clip are gone.
  std::shared_ptr<void> samples;
};
// The index is the device's channel number, so this has to grow together with
// Mix_AllocateChannels.
std::vector<Channel> channels;

}  // namespace

void Voice::play(AudioClipHandle clip, bool isLooped) {
  // stop() drops the channel's hold on the samples; this one keeps them alive until sound() has
  // asked the clip for them.
  const auto last = ownsChannel() ? channels[static_cast<size_t>(channel_)].samples : nullptr;
  stop();  // but the same clip may begin anew
  clip_ = std::move(clip);
  isPlaying_ = clip_ != nullptr;
  isLooped_ = isLooped;
  time_ = 0;
  sound();
}

void Voice::stop() {
  // Without this check a voice whose sound has ended would cut off the one that has its channel
  // now.
  if (ownsChannel()) {
    Mix_HaltChannel(channel_);
    channels[static_cast<size_t>(channel_)] = {};
  }
  channel_ = -1;
  clip_ = nullptr;
  isPlaying_ = isPaused_ = false;
}

void Voice::setPaused(bool isPaused) {
  isPaused_ = isPaused && isPlaying_;
  if (ownsChannel()) (isPaused_ ? Mix_Pause : Mix_Resume)(channel_);
}

void Voice::setVolume(float volume) {
  // AudioSource sets the volume at every late step; the device hears of changes alone.
  if (volume == volume_) return;
  volume_ = volume;
  if (ownsChannel())
    Mix_Volume(channel_, static_cast<int>(std::lround(std::clamp(volume, 0.0f, 1.0f) * MIX_MAX_VOLUME)));
}

void Voice::step(float seconds) {
  if (!isPlaying()) return;
  sound();
  time_ += seconds;
  // With a length of 2 s, 1.9 s and a step of 0.3 s make 2.2 s: a loop goes on at 0.2 s, anything
  // else ends.
  if (time_ < clip_->length()) return;
  if (isLooped_)
    time_ = std::fmod(time_, clip_->length());
  else
    isPlaying_ = false;  // the device plays the rest that it still has
}

void Voice::sound() {
  // A voice keeps its channel number after the device is done, so that a short sound does not
  // start twice.
  if (!isOpen || !isPlaying_ || channel_ >= 0) return;
  auto samples = clip_->samples();
  auto* chunk = static_cast<Mix_Chunk*>(samples.get());
  if (!chunk) return;
  channel_ = Mix_PlayChannel(-1, chunk, isLooped_ ? -1 : 0);
  // No channel is free: twice as many, 32 becoming 64, and one more try.
  if (channel_ < 0) {
    channels.resize(static_cast<size_t>(Mix_AllocateChannels(static_cast<int>(channels.size()) * 2)));
    channel_ = Mix_PlayChannel(-1, chunk, isLooped_ ? -1 : 0);
  }
  if (channel_ < 0) return;
  channels[static_cast<size_t>(channel_)] = {this, std::move(samples)};
  // The channel may still have the volume of its last voice. No volume from 0 to 1 equals -1, so
  // setVolume() does not return early.
  setVolume(std::exchange(volume_, -1.0f));
}

bool Voice::ownsChannel() const {
  return channel_ >= 0 && channels[static_cast<size_t>(channel_)].owner == this;
}
bool Voice::isHeard() const { return ownsChannel() && Mix_Playing(channel_) && !Mix_Paused(channel_); }

Mixer::Mixer() {
  Engine& engine = Engine::get();
  engine.during(Phase::end).add(this, &Mixer::step);
  engine.paused.add(this, &Mixer::setPaused);
}

Mixer::~Mixer() {
  // Halts before the samples are let go, as the device still reads them. Voices that outlive the
  // mixer then find that they own nothing.
  if (isOpen) Mix_HaltChannel(-1);
  std::ranges::fill(channels, Channel());
}

bool Mixer::hasDevice() { return isOpen; }

bool Mixer::openDevice() {
  if (isOpen) return true;
  constexpr int rate = 44100, stereo = 2, samplesAhead = 1024, atOnce = 32;
  isOpen = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 &&
           Mix_OpenAudio(rate, MIX_DEFAULT_FORMAT, stereo, samplesAhead) == 0;
  if (!isOpen) {
    logWarning(std::string("no sound device: ") + SDL_GetError());
    return false;
  }
  channels.resize(static_cast<size_t>(Mix_AllocateChannels(atOnce)));
  return true;
}

void Mixer::playOnce(AudioClipHandle clip, float volume) {
  if (!clip) return;
  // The channel table holds the voice's address, which has to stay the same when this vector grows
  // or closes a gap.
  once_.push_back(std::make_unique<Voice>());
  once_.back()->setVolume(volume);
  once_.back()->play(std::move(clip), false);
}

void Mixer::step() {
  for (auto& voice : once_) voice->step(Engine::get().clock.realDelta());
  // Time may run out before the device has played its rest, so both have to be over. Without a
  // device time alone decides.
  std::erase_if(once_, [](const auto& voice) { return !voice->isPlaying() && !voice->isHeard(); });
}

void Mixer::setPaused(bool isPaused) {
  if (!isOpen) return;
  for (int channel = 0; channel < static_cast<int>(channels.size()); ++channel) {
    const Voice* voice = channels[static_cast<size_t>(channel)].owner;
    // On return, a voice that was paused by itself stays paused.
    if (isPaused)
      Mix_Pause(channel);
    else if (!voice || !voice->isPaused_)
      Mix_Resume(channel);
  }
}

}  // namespace engine
