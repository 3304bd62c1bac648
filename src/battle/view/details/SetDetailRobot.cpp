/*
 * Shows the values and skills of one robot part at a time. Setup gives the four part icons their
 * data together with a callback, and it is through this callback that SetupPartDetail writes the
 * page for a part. The linked unit is kept between the two because one skill depends on the weight
 * of the whole robot, not on the part.
 */
#include "battle/view/details/SetDetailRobot.h"

#include "battle/units/Unit.h"
#include "battle/units/UnitInfo.h"
#include "battle/view/details/OneDetailPartIcon.h"
#include "battle/view/details/spriteName.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "pilots/SkillIcon.h"
#include "pilots/SkillInfo.h"
#include "rules/formulas.h"
#include "wire/master/parts.h"
#include "wire/master/skills.h"
#include "wire/master/stories.h"

COMPONENT(SetDetailRobot, labelHeader, labelName, labelCost, labelWeigth, labelMovement, labelNation, labelHP,
          labelComputer, labelDexterity, labelPenetration, labelBlast, labelCutOff, spriteRare,
          spriteLandform, cacheRoot, gridSkill, backIcon, uppearIcon, armIcon, lowerIcon)

void SetDetailRobot::onCreated() {
  icons.fill(CACHED_ICON_NUM, cacheRoot, gridSkill, &SkillIcon::Create);
  object().setActive(false);
}

void SetDetailRobot::Setup(Unit& u) {
  // Kept before the icons are set up, since SetupPartDetail reads it for the load skill and may
  // run as soon as an icon is selected.
  linkedUnit = &u;
  // The callback holds a bare pointer to this page, so it must not be called after the page is
  // gone.
  const auto choose = [this](const RobotPartsDSData& row, int32_t level) { SetupPartDetail(row, level); };
  const UnitInfo& sheet = *u.unitInfo;
  uppearIcon->Setup(sheet.uppearData, sheet.uppearLevel, choose);
  armIcon->Setup(sheet.handData, sheet.handLevel, choose);
  lowerIcon->Setup(sheet.lowerData, sheet.lowerLevel, choose);
  backIcon->Setup(sheet.backpackData, sheet.backpackLevel, choose);
  for (const auto& icon : {uppearIcon, armIcon, lowerIcon}) icon->Deselected();
  backIcon->Selected();
}

void SetDetailRobot::SetupPartDetail(const RobotPartsDSData& row, int32_t partLevel) {
  // Level 1 has the plain base value and each further level adds one step: a base of 100 with 10 a
  // level gives 100 + 10 * 4 = 140 at level 5.
  const auto grown = [k = partLevel - 1](int32_t base, int32_t up) { return std::to_string(base + up * k); };
  labelHeader->text = Localize::Get("[00045A]");
  labelName->text = row.Name;
  labelCost->text = std::to_string(row.Cost);
  labelWeigth->text = std::to_string(row.WeaponLoad);
  labelMovement->text = std::to_string(row.Move);
  labelNation->text = Localize::Get(engine::formatText("[N{0:0000}]", row.Country));
  spriteLandform->sprite = Common::GetRobotLandformIcon(row.Landform);
  spriteRare->sprite = spriteName(Common::RareText, row.Rare);
  labelHP->text = grown(row.HP, row.HPUP);
  labelComputer->text = grown(row.Operation, row.OperationUP);
  labelDexterity->text = grown(row.Maneuvering, row.ManeuveringUP);
  // The three defence values carry the same colours here as on the summary page.
  labelPenetration->text = "[B0FE89]" + grown(row.APDEF, row.APDEFUP);
  labelBlast->text = "[FA5959]" + grown(row.HEDEF, row.HEDEFUP);
  labelCutOff->text = "[3F90FE]" + grown(row.CSDEF, row.CSDEFUP);

  // Every chosen part uses the same shelf, so the icons of the part before must go first.
  icons.clear();
  // Only this part also shows the load skill, ahead of its own. The robot's base weight gives a
  // variable's name, and the value of that variable is the skill's ID; without such a variable
  // nothing is added.
  if (row.Place == static_cast<int32_t>(Common::RobotPart::Uppear)) {
    const std::string name = Common::getRobotLoadSkill(linkedUnit->unitInfo->baseWeigth);
    const auto rows = DataManager::instance()->GetGVariablewDSList();
    if (const auto skill = rows.first(&GVariable::varType, name)) showSkill(skill->value);
  }
  for (const int32_t skill : {row.Skill01ID, row.Skill02ID, row.Skill03ID}) showSkill(skill);
  icons.place();
}

// Adds one skill to the shelf. An ID of 0 marks an empty slot and is not looked up; an unknown ID,
// or a shelf with no icon left, also adds nothing. The caller has to place the icons afterwards.
void SetDetailRobot::showSkill(int64_t skillID) {
  const auto id = static_cast<int32_t>(skillID);
  const auto row =
      id == 0 ? nullptr : DataManager::instance()->GetSkillDataList().first(&SkillDSData::ID, id);
  if (!row) return;
  if (const auto icon = icons.next()) icon->Setup(make<SkillInfo>({.id = id, .dsData = row}), 3);
}
