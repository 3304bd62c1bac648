// The page on which a pilot is fed: who he is, with whom he is fed, what that will make of him, and what it
// costs.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "ui/widgets/pilotMarks.h"

#include <vector>

class ButtonFeedingPilot;

class FeedingPilot : public Component {
 public:
  Ref<engine::Button> buttonBackward, buttonTarget, buttonConfirm;
  Ref<engine::Label> oldLVLimit, newLVLimit;     // his level of how many, now and then
  std::vector<Ref<engine::Sprite>> LimitSprite;  // a pip for each rank
  Ref<engine::ProgressBar> EXPBar;
  Ref<engine::Label> EXPChange, ATKChange, LUCKChange, DEFChange, SHOOTChange, MPChange, DEXChange,
      MoneyLabel;
  Ref<engine::Picture> TargetIcon;
  Ref<engine::Sprite> TargetRank, TargetBG, TargetRein, TargetType;
  std::vector<Ref<ButtonFeedingPilot>> buttonFeed;

  void init();  // shows what the workshop's choice would bring

  void onFirstActive() override;

 private:
  struct Outcome;
  void clear();
  void setTarget();
  void showOutcome(const Outcome& outcome) const;
  void setFeeding();
  PilotMarks marks() const { return {TargetIcon, TargetRank, TargetBG, TargetType, TargetRein}; }
};
