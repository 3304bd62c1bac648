// What a feeding has made of a pilot: his new figures, level, rank and skills.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Sprite.h"
#include "pilots/SkillGrid.h"

class PilotDetail;
struct PilotDSData;
struct PilotInstance;
struct ResponseEnhancePilot;

class UpgradePilotResult : public Component {
 public:
  Ref<PilotDetail> resultDetail;
  Ref<engine::Button> buttonBackward;
  Ref<engine::Label> oldLVLimit, newLVLimit, EXPGain, LevelUpCaption;
  std::vector<Ref<engine::Sprite>> LimitSprite;  // a pip for each rank
  Ref<Object> LevelUp;                           // seen when his level has risen
  Ref<engine::ProgressBar> EXPBar;
  Ref<engine::Grid> SkillGrid;

  void setDetail(const ResponseEnhancePilot& REP);

  void onFirstActive() override;

 private:
  void showGrowth(const PilotInstance& pilot, const PilotDSData& row) const;
  void showSkills(const PilotInstance& pilot, const PilotDSData& row);

  ::SkillGrid skills;
};
