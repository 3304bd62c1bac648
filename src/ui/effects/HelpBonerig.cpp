/*
 * Forwards the events of a skeleton's main track together with the number of the current play.
 * playingAniUid is the number in use and lastAniUid the one handed out last; events pass only
 * while the two agree. An end raises the first, and the next PlayAni brings them together again.
 */
#include "ui/effects/HelpBonerig.h"

#include "ui/effects/BonerigTools.h"

COMPONENT(HelpBonerig)

using Entry = engine::SkeletalAnimation::Entry;

int32_t HelpBonerig::PlayAni(const std::string& name, bool loop) {
  InitEvent();
  // The pair is a fresh one and the returned link is dropped, since completion is reported through
  // the events here; playAnimation still needs a pair to count in.
  BonerigTools::playAnimation(&object(), name, make<Pair<int32_t, int32_t>>(), loop);
  return lastAniUid = playingAniUid;
}

void HelpBonerig::AddAni(const std::string& name, bool loop, float delay) {
  InitEvent();
  BonerigTools::addAnimation(&object(), name, loop, delay);
}

template <class Report>
void HelpBonerig::whileCurrent(const Entry& entry, Report report) {
  constexpr int mainTrack = 1;
  if (entry.track == mainTrack && playingAniUid == lastAniUid) report();
}

void HelpBonerig::InitEvent() {
  const auto skeleton = BonerigTools::getVaildAni(&object());
  // The flag is set only once a skeleton is found, so a call that comes too early can be made good
  // by a later one, and the handlers are added once.
  if (!skeleton || std::exchange(eventAdded, true)) return;
  skeleton->started.add(
      this, [this](const Entry& e) { whileCurrent(e, [this] { AniStartEvent(playingAniUid); }); });
  skeleton->completed.add(
      this, [this](const Entry& e) { whileCurrent(e, [this] { AniCompleteEvent(playingAniUid); }); });
  skeleton->keyed.add(this, [this](const Entry& e, const engine::Clip::TimedCall& call) {
    whileCurrent(e, [&] { AniEventEvent(playingAniUid, call); });
  });
  skeleton->ended.add(this, [this](const Entry& e) {
    whileCurrent(e, [this] {
      AniEndEvent(playingAniUid);
      // Raised after the event, so listeners still get the number of the play that ended. When 4
      // ends this becomes 5, and reports pause until PlayAni returns 5.
      ++playingAniUid;
    });
  });
  skeleton->interrupted.add(this, [this](const Entry& e) {
    if (e.track == 1) lastAniUid = playingAniUid;
  });
}
