// Plays the animations of a skeletal model, numbers them, and tells of the current one alone: its start, its
// end, and the calls that it makes.
//
//   const int talk = rig->PlayAni("talk", false);
//   rig->AniCompleteEvent.add(this, [this, talk](int play) { if (play == talk) rest(); });
#pragma once

#include "core/prelude.h"
#include "engine/animation/SkeletalAnimation.h"

class HelpBonerig : public Component {
 public:
  int32_t PlayAni(const std::string& name, bool loop);           // returns its number
  void AddAni(const std::string& name, bool loop, float delay);  // after the one that plays

  Event<int32_t> AniStartEvent, AniCompleteEvent, AniEndEvent;
  Event<int32_t, const engine::Clip::TimedCall&> AniEventEvent;

  void onFirstActive() override { InitEvent(); }

 private:
  void InitEvent();
  template <class Report>
  void whileCurrent(const engine::SkeletalAnimation::Entry& entry, Report report);

  bool eventAdded = false;
  int32_t playingAniUid = 0, lastAniUid = 0;  // they differ from the end of a play to the next one
};
