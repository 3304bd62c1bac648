// A place on the feeding page for one of those who are fed to the target.
#pragma once

#include "ui/widgets/pilotMarks.h"

class ButtonFeedingPilot : public Component {
 public:
  Ref<engine::Picture> TargetIcon;
  Ref<engine::Sprite> TargetRank, TargetBG, TargetRein;
  Ref<engine::Sprite> TargetLimited;  // he raises the target's rank

  void init();                          // empty
  int32_t setButton(int64_t pilotUID);  // returns his level; 0 for one whom the player does not have

  void onFirstActive() override;

 private:
  PilotMarks marks() const {
    return {.icon = TargetIcon, .rank = TargetRank, .frame = TargetBG, .reinforced = TargetRein};
  }
};
