// All about one of the player's robots: figures, skills, how much it carries, and its weapons.
#pragma once

#include "engine/ui/Grid.h"
#include "pilots/SkillGrid.h"

#include <vector>

class AssemblyDetail;
class ButtonShowWeaponDetail;
class RobotWeighPanel;
struct RobotInstance;

class RobotSheet : public Component {
 public:
  Ref<AssemblyDetail> m_detail;
  Ref<engine::Grid> SkillGrid, WeaponsPar;
  Ref<Object> loadPanelPar;

  void show(const Ptr<RobotInstance>& robot);  // null: an empty sheet

 private:
  void showWeapons(const RobotInstance& robot);

  ::SkillGrid skills;
  std::vector<Ref<ButtonShowWeaponDetail>> weapons;
  Ref<RobotWeighPanel> gauge;
};
