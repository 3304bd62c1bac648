#include "engine/animation/SkeletalAnimation.h"

#include "engine/core/Engine.h"

#include <algorithm>
#include <cmath>

namespace engine {

COMPONENT(SkeletalAnimation, folder, speed)

SkeletalAnimation::EntryPtr SkeletalAnimation::make(int track, const std::string& animation, bool loops) {
  if (track >= trackCount()) tracks_.resize(static_cast<size_t>(track) + 1);
  const std::string path = folder.empty() ? animation : folder + "/" + animation;
  return std::make_shared<Entry>(Entry{track, animation, loops, 0, Clip::load(path), 0});
}

SkeletalAnimation::EntryPtr SkeletalAnimation::set(int track, const std::string& animation, bool loops) {
  EntryPtr entry = make(track, animation, loops);
  tracks_[static_cast<size_t>(track)].queue.clear();
  begin(track, entry);
  return entry;
}

SkeletalAnimation::EntryPtr SkeletalAnimation::add(int track, const std::string& animation, bool loops,
                                                   float delay) {
  if (!current(track)) return set(track, animation, loops);
  EntryPtr entry = make(track, animation, loops);
  tracks_[static_cast<size_t>(track)].queue.push_back({entry, delay});
  return entry;
}

SkeletalAnimation::EntryPtr SkeletalAnimation::current(int track) const {
  return track >= 0 && track < trackCount() ? tracks_[static_cast<size_t>(track)].current : nullptr;
}

void SkeletalAnimation::begin(int number, EntryPtr entry) {
  Track& track = tracks_[static_cast<size_t>(number)];
  const EntryPtr gone = std::exchange(track.fading, track.current);
  const EntryPtr before = std::exchange(track.current, entry);
  if (gone) ended.raise(*gone);
  if (before) interrupted.raise(*before);
  started.raise(*entry);
}

void SkeletalAnimation::onStep() {
  const float seconds = Engine::get().clock.delta() * speed;
  for (int track = 0; track < trackCount(); ++track) advance(track, seconds);
  for (const Track& track : tracks_) pose(track);
}

void SkeletalAnimation::advance(int number, float seconds) {
  const EntryPtr entry = current(number);
  if (!entry) return;
  const float length = std::max(entry->clip->length, 1e-3f), before = entry->time;
  entry->time += seconds;
  // The calls and the end of each round on the way; handlers may set another animation.
  const auto isCurrent = [&] { return current(number) == entry; };
  const int rounds = entry->loops ? static_cast<int>(entry->time / length) : 0;
  for (int round = entry->loops ? static_cast<int>(before / length) : 0; round <= rounds && isCurrent();
       ++round) {
    const float start = static_cast<float>(round) * length;
    for (const Clip::TimedCall* call :
         entry->clip->callsBetween(before > start ? before - start : -1, entry->time - start))
      if (isCurrent()) keyed.raise(*entry, *call);
    if (before < start + length && entry->time >= start + length && isCurrent()) completed.raise(*entry);
  }
  if (!isCurrent()) return;

  // A handler may add tracks, which moves them all.
  if (auto& fading = tracks_[static_cast<size_t>(number)].fading; fading && entry->time >= entry->mix)
    ended.raise(*std::exchange(fading, nullptr));
  Track& track = tracks_[static_cast<size_t>(number)];
  if (!isCurrent() || track.queue.empty()) return;
  const Waiting next = track.queue.front();
  const float due = next.delay > 0 ? next.delay : (std::floor(before / length) + 1) * length;
  if (entry->time < due) return;
  track.queue.erase(track.queue.begin());
  begin(number, next.entry);
}

void SkeletalAnimation::pose(const Track& track) {
  const auto show = [&](const Entry& entry, float weight) {
    const float length = entry.clip->length;
    const float time =
        entry.loops && length > 0 ? std::fmod(entry.time, length) : std::min(entry.time, length);
    entry.clip->pose(object(), time, weight);
  };
  if (!track.current) return;
  if (track.fading) show(*track.fading, 1);
  show(*track.current, track.current->mix > 0 ? std::min(1.0f, track.current->time / track.current->mix) : 1);
}

}  // namespace engine
