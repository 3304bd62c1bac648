// A model of bones and pictures that plays several animations over one another, each on a track of its own.
//
// The bones are the objects below, and an animation is a clip that moves them. What plays on a higher track
// covers the lower ones. A new entry takes over from the one before it during its `mix` seconds; one that
// does not loop rests at its end until another takes its place.
#pragma once

#include "engine/animation/Puppet.h"

#include <memory>
#include <string>
#include <vector>

namespace engine {

class SkeletalAnimation : public Component {
 public:
  struct Entry {
    int track = 0;
    std::string animation;
    bool loops = false;
    float mix = 0;
    ClipPtr clip;
    float time = 0;  // seconds since it began
    Puppet puppet = {};
  };
  using EntryPtr = std::shared_ptr<Entry>;

  std::string folder;  // where its clips lie
  float speed = 1;

  EntryPtr set(int track, const std::string& animation, bool loops);  // at once
  // After the entry before it: so many seconds after that began, or with 0 when it is over.
  EntryPtr add(int track, const std::string& animation, bool loops, float delay = 0);
  EntryPtr current(int track) const;  // null when nothing plays there
  int trackCount() const { return static_cast<int>(tracks_.size()); }

  Event<const Entry&> started;
  Event<const Entry&> interrupted;  // another one took its place
  Event<const Entry&> ended;        // right after that, though it is still seen while the new one mixes in
  Event<const Entry&> completed;    // at its end, in each round
  Event<const Entry&, const Clip::TimedCall&> keyed;

  void onStep() override;

 private:
  struct Waiting {
    EntryPtr entry;
    float delay;
  };
  struct Track {
    EntryPtr current, fading;
    std::vector<Waiting> queue;
  };
  EntryPtr make(int track, const std::string& animation, bool loops);
  void begin(int track, EntryPtr entry);
  void advance(int track, float seconds);
  void pose(int track);

  std::vector<Track> tracks_;
};

}  // namespace engine
