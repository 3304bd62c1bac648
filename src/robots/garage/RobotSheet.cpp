/*
 * Fills a robot's sheet from top to bottom: figures, skills, load gauge and weapons. show can be
 * called again; the gauge and the weapon rows are made the first time and reused afterwards.
 */
#include "robots/garage/RobotSheet.h"

#include "robots/garage/AssemblyDetail.h"
#include "robots/garage/ButtonShowWeaponDetail.h"
#include "robots/garage/RobotWeighPanel.h"
#include "rules/robots/robotSlots.h"

COMPONENT(RobotSheet, m_detail, SkillGrid, WeaponsPar, loadPanelPar)

void RobotSheet::show(const Ptr<RobotInstance>& robot) {
  // With null, a default robot stands in, so the gauge and the weapons are redrawn too.
  const RobotInstance shown = robot ? *robot : RobotInstance();
  m_detail->setUnitDetail(robot);
  skills.grid = SkillGrid;
  skills.clear();
  // Read after setUnitDetail, so that the list belongs to this robot.
  for (const int32_t skill : m_detail->skillList) skills.add(skill);
  if (!gauge) gauge = RobotWeighPanel::Create(*loadPanelPar);
  gauge->updateLoad(shown, nullptr);
  showWeapons(shown);
}

void RobotSheet::showWeapons(const RobotInstance& robot) {
  for (size_t i = 0; i < robotWeaponSlots.size(); ++i) {
    // Adds a row only where none exists yet for this slot.
    if (i == weapons.size()) weapons.push_back(ButtonShowWeaponDetail::Create(WeaponsPar->object()));
    weapons[i]->init(robot.*robotWeaponSlots[i], static_cast<int32_t>(i));
  }
  WeaponsPar->place();
}
