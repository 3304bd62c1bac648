// The objects and settings that a clip changes on one object, found once and not in every frame.
#pragma once

#include "engine/animation/Clip.h"

namespace engine {

class Puppet {
 public:
  // At a weight below 1, places, turns and alphas are on the way from where they stand.
  void pose(Object& object, ClipPtr clip, float time, float weight = 1);
  void forget() { clip_ = nullptr; }  // the next pose sets everything anew

 private:
  struct Part {
    Ref<Object> object;
    Ref<Component> component = {};   // that has the setting, or fades
    const Member* member = nullptr;  // the setting
    Json shown = {};                 // its value
  };
  Part find(const Object& object, const Clip::Track& track) const;
  static void show(Part& part, const Clip::Track& track, float time, float weight);
  static void showSetting(Part& part, const Clip::Track& track, float time);

  ClipPtr clip_;
  std::vector<Part> parts_;  // one for each track
};

}  // namespace engine
