// Shows all of a robot that somebody lends: what it can do, its pilot, and its skills.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "pilots/SkillGrid.h"

class PilotDetail;
class SlideSet;
class UnitDetail;
struct HelperRobot;

class HelperDetailPanel : public Component {
 public:
  Ref<PilotDetail> m_pilotDetail;
  Ref<UnitDetail> m_unitDetail;
  Ref<engine::Label> costLabel, skillCaption;
  Ref<engine::Grid> skillIcons;
  Ref<SlideSet> HelperDetailTween;
  Ref<engine::Button> ButtonQuit;

  void showDetail(const Ptr<HelperRobot>& HR);
  void hide();

  void onFirstActive() override;

 private:
  void showUnit(const HelperRobot& robot);
  void showSkills(const std::vector<int32_t>& ids);

  SkillGrid skills;
};
