/*
 * Plays clips on numbered tracks of one object. Each step first moves the time of all tracks on
 * and only then poses them in rising order, so that a higher track writes over a lower one.
 * Entries become current only through `begin`, whether set at once or taken from a queue. Event
 * handlers may set another animation, so the code asks again whether its entry is still current
 * before it goes on.
 */
#include "engine/animation/SkeletalAnimation.h"

#include "engine/core/Engine.h"

#include <algorithm>
#include <cmath>

namespace engine {

COMPONENT(SkeletalAnimation, folder, speed)

SkeletalAnimation::EntryPtr SkeletalAnimation::make(int track, const std::string& animation, bool loops) {
  // Growing may move every track in memory, so no reference to one may be kept across an event
  // whose handler could get here.
  if (track >= trackCount()) tracks_.resize(static_cast<size_t>(track) + 1);
  const std::string path = folder.empty() ? animation : folder + "/" + animation;
  const Resources::InHand hand(object().bundle());
  return std::make_shared<Entry>(Entry{track, animation, loops, 0, Clip::load(path)});
}

SkeletalAnimation::EntryPtr SkeletalAnimation::set(int track, const std::string& animation, bool loops) {
  EntryPtr entry = make(track, animation, loops);
  tracks_[static_cast<size_t>(track)].queue.clear();
  begin(track, entry);
  return entry;
}

SkeletalAnimation::EntryPtr SkeletalAnimation::add(int track, const std::string& animation, bool loops,
                                                   float delay) {
  // With nothing to wait for, the entry begins at once and the delay does not count.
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
  // Exchanged before the events, so handlers already see the new entry as current. A fade still
  // under way is dropped for the one that begins here.
  const EntryPtr before = std::exchange(track.current, entry);
  track.fading = before;
  if (before) interrupted.raise(*before);
  if (before) ended.raise(*before);
  if (current(number) == entry) started.raise(*entry);  // a handler may have set another
}

void SkeletalAnimation::onStep() {
  const float seconds = Engine::get().clock.delta() * speed;
  for (int track = 0; track < trackCount(); ++track) advance(track, seconds);
  for (int track = 0; track < trackCount(); ++track) pose(track);
}

void SkeletalAnimation::advance(int number, float seconds) {
  const EntryPtr entry = current(number);
  if (!entry) return;
  // The least length keeps the divisions below from dividing by zero.
  const float length = std::max(entry->clip->length, 1e-3f), before = entry->time;
  entry->time += seconds;
  // The calls and the end of each round on the way; handlers may set another animation.
  const auto isCurrent = [&] { return current(number) == entry; };
  const int rounds = entry->loops ? static_cast<int>(entry->time / length) : 0;
  // A step may cross the end of a round. With length 1, going from 0.9 to 1.3 visits round 0 for
  // the calls after 0.9 and its end, then round 1 from -1 to 0.3, which takes in a call at its
  // very start.
  for (int round = entry->loops ? static_cast<int>(before / length) : 0; round <= rounds && isCurrent();
       ++round) {
    const float start = static_cast<float>(round) * length;
    for (const Clip::TimedCall* call :
         entry->clip->callsBetween(before > start ? before - start : -1, entry->time - start))
      if (isCurrent()) keyed.raise(*entry, *call);
    // Raised only in the step that reaches the end, so an entry resting there does not raise it
    // again.
    if (before < start + length && entry->time >= start + length && isCurrent()) completed.raise(*entry);
  }
  if (!isCurrent()) return;

  Track& track = tracks_[static_cast<size_t>(number)];
  if (entry->time >= entry->mix) track.fading = nullptr;
  if (track.queue.empty()) return;
  // A copy, as the queue's element is erased before its entry begins.
  const Waiting next = track.queue.front();
  // Without a delay, a loop may finish the round it was in: with length 1.2 and 1.3 seconds before
  // the step, the next entry is due at 2.4.
  const float due = next.delay > 0 ? next.delay
                    : entry->loops ? (std::floor(before / length) + 1) * length
                                   : length;
  if (entry->time < due) return;
  track.queue.erase(track.queue.begin());
  begin(number, next.entry);
}

void SkeletalAnimation::pose(int track) {
  const auto show = [&](Entry& entry, float weight) {
    const float length = entry.clip->length;
    const float time =
        entry.loops && length > 0 ? std::fmod(entry.time, length) : std::min(entry.time, length);
    entry.puppet.pose(object(), entry.clip, time, weight);
  };
  // Kept, as what a clip switches on may set another animation.
  const EntryPtr now = current(track), fading = now ? tracks_[static_cast<size_t>(track)].fading : nullptr;
  // The old entry is shown in full first, so that the new one mixes from it: 0.1 seconds into a
  // mix of 0.4 its weight is 0.25. The old one's time no longer moves, as `advance` only serves
  // the current entry.
  if (fading) show(*fading, 1);
  if (now) show(*now, now->mix > 0 ? std::min(1.0f, now->time / now->mix) : 1);
}

}  // namespace engine
