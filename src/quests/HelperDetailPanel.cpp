/*
 * Fills the detail sheet of one lent robot and slides it in and out. showDetail switches the
 * object on, prepares and fills the pilot and unit views, and starts the slide once everything is
 * in place. In between, showUnit adds up parts, weapons and pilot in one PartSums, which then
 * feeds the sheet, the cost label and the skill grid. hide only starts the slide out; the object
 * is switched off when that slide has ended.
 */
#include "quests/HelperDetailPanel.h"

#include "assets/ButtonAddSound.h"
#include "assets/ImageManager.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "pilots/PilotDetail.h"
#include "robots/garage/UnitDetail.h"
#include "robots/rules/PartSums.h"
#include "ui/widgets/PictureSlot.h"
#include "ui/widgets/SlideSet.h"
#include "wire/master/parts.h"
#include "wire/master/pilots.h"
#include "wire/master/skills.h"
#include "wire/player/friends.h"
#include "wire/player/inventory.h"

COMPONENT(HelperDetailPanel, m_pilotDetail, m_unitDetail, costLabel, skillCaption, skillIcons,
          HelperDetailTween, ButtonQuit)

namespace {

Ptr<RobotPartsDSData> partRow(int32_t id) {
  return DataManager::instance()->GetRobotPartDataList().first(&RobotPartsDSData::ID, id);
}

}  // namespace

void HelperDetailPanel::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(ButtonQuit)->clicked.add(this, &HelperDetailPanel::hide);
  HelperDetailTween->ended.add(this, [this](bool isIn) {
    if (!isIn) object().setActive(false);
  });
}

// Does nothing while the panel is off, so the hub can call it without asking first whether the
// panel is open.
void HelperDetailPanel::hide() {
  if (object().isActiveSelf()) HelperDetailTween->slide(false);
}

void HelperDetailPanel::showDetail(const Ptr<HelperRobot>& HR) {
  object().setActive(true);
  m_pilotDetail->Init();
  m_unitDetail->Titleinit();
  if (const auto pilot = HR->pilot)
    m_pilotDetail->updateDetail(
        *pilot, DataManager::instance()->GetPilotDataList().first(&PilotDSData::ID, pilot->pilotID));
  showUnit(*HR);
  HelperDetailTween->slide(true);
}

void HelperDetailPanel::showUnit(const HelperRobot& robot) {
  PartSums sums;
  std::string picture;
  for (size_t i = 0; i < robot.robotParts.size(); ++i) {
    const auto& part = robot.robotParts[i];
    const auto row = part ? partRow(part->robotPartsID) : nullptr;
    if (!row) continue;
    sums.join(*row, part->LV);
    // The first named picture is kept until the part at index 1 replaces it. With rows at 0, 1 and
    // 2 the picture is that of 1; with rows at 0 and 2 only, it stays that of 0.
    if (picture.empty() || i == 1) picture = row->GroupName;
  }
  // A weapon adds only what its additional part does.
  for (const auto& weapon : robot.weaponParts) {
    const auto row =
        weapon ? DataManager::instance()->GetWeaponDataList().first(&WeaponDSData::ID, weapon->weaponID)
               : nullptr;
    if (const auto part = row ? partRow(row->AdditionalPartID) : nullptr) sums.add(*part, weapon->LV);
  }
  // The pilot's cost has to be in the sums before the sheet and the cost label read them below.
  if (robot.pilot)
    if (const auto row =
            DataManager::instance()->GetPilotDataList().first(&PilotDSData::ID, robot.pilot->pilotID))
      sums.cost += row->Cost;

  UnitDetail& sheet = *m_unitDetail;
  sheet.setName(robot.robotGroupName);
  sheet.setSums(sums);
  costLabel->text = std::to_string(sums.cost);
  PictureSlot::of(sheet.icon)->show([&](PictureSlot::Answer answer) {
    ImageManager::Instance()->PerpareRobotIcon(picture, std::move(answer));
  });
  showSkills(sums.skills);
}

void HelperDetailPanel::showSkills(const std::vector<int32_t>& ids) {
  const auto known = DataManager::instance()->GetSkillDataList();
  const bool hasAny = std::ranges::any_of(
      ids, [&](int32_t skill) { return known.first(&SkillDSData::ID, skill) != nullptr; });
  skillCaption->text = Localize::Get(hasAny ? "[HELPER_SKILLS]" : "[HELPER_NO_SKILLS]");
  skills.grid = skillIcons;
  skills.clear();
  for (const int32_t skill : ids) skills.add(skill);
}
