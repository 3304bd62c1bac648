/*
 * Works out the figures of a robot or of a single part and passes them to the setters of
 * UnitDetail. Both ways first gather values and skills in a PartSums and then show them from
 * there. For a robot the sheet is emptied beforehand, so that empty slots show a dash.
 */
#include "robots/garage/AssemblyDetail.h"

#include "assets/ImageManager.h"
#include "core/sprites.h"
#include "data/store/DataManager.h"
#include "robots/rules/PartSums.h"
#include "rules/formulas.h"
#include "rules/robots/ownedItems.h"
#include "rules/robots/robotSlots.h"
#include "ui/widgets/PictureSlot.h"
#include "ui/widgets/captions.h"
#include "wire/master/parts.h"
#include "wire/master/skills.h"

COMPONENT(AssemblyDetail, skillTitle)

void AssemblyDetail::onFirstActive() {
  if (skillTitle) caption(Label(skillTitle), "[HELPER_SKILLS]");
}

void AssemblyDetail::setUnitDetail(const Ptr<RobotInstance>& RI) {
  // The index of a name label is also that of its slot in robotPartSlots, so both must keep the
  // same order. The same goes for the weapons and robotWeaponSlots.
  const std::array partNames{BodyNameLabel, LowerBodyNameLabel, HandNameLabel, BackNameLabel};
  const std::array weaponNames{Weapon1Label, Weapon2Label, Weapon3Label};
  Titleinit();
  skillList.clear();
  for (const Label& name : partNames) write(name, "-");
  for (const Label& name : weaponNames) write(name, "-");
  // Must stay below the clearing, or null would leave the former robot's figures standing.
  if (!RI) return;

  PartSums sums;
  for (size_t i = 0; i < robotPartSlots.size(); ++i)
    if (const auto part = ownedPart((*RI).*robotPartSlots[i])) {
      write(partNames[i], part.row->Name);
      sums.join(*part.row, part.item->LV);
    }
  constexpr std::array setters{&UnitDetail::setWeapon1, &UnitDetail::setWeapon2, &UnitDetail::setWeapon3};
  for (size_t i = 0; i < robotWeaponSlots.size(); ++i)
    if (const auto weapon = ownedWeapon((*RI).*robotWeaponSlots[i])) {
      (this->*setters[i])(*weapon.row);
      // A weapon can bring an additional part, which counts at the level of the weapon. Without
      // such a row nothing is added.
      if (const auto brought = DataManager::instance()->GetRobotPartDataList().first(
              &RobotPartsDSData::ID, weapon.row->AdditionalPartID))
        sums.add(*brought, weapon.item->LV);
    }
  setName(RI->GroupName);
  setSums(sums);
  setCP(std::to_string(Common::GetRobotCP(RI.get())));
  for (const int32_t skill : sums.skills) addSkill(skill);
  // The total load picks a game variable that holds a skill ID, so this has to wait until parts
  // and weapons are summed. A variable that is not set gives 0.
  addSkill(
      static_cast<int32_t>(DataManager::instance()->getGvarIntDef(Common::getRobotLoadSkill(sums.load), 0)));
}

void AssemblyDetail::setPartsDetail(const RobotPartsDSData& row, int32_t LV) {
  PartSums sums;
  sums.join(row, LV);
  skillList.clear();
  for (const int32_t skill : sums.skills) addSkill(skill);
  setName(row.Name);
  setLevel(LV);
  setSums(sums);
  setRankSprite(spriteOf(Common::RareText, row.Rare));
  setRankBG(spriteOf(Common::RareFrame, row.Rare));
  setCP(std::to_string(Common::GetPartsCP(LV, &row)));
  if (icon)
    PictureSlot::of(icon)->show([&](PictureSlot::Answer answer) {
      // The icon is delivered through the slot's own callback, which is passed on here.
      ImageManager::Instance()->PerpareRobotPartIcon(row.PINID, std::move(answer));
    });
}

void AssemblyDetail::addSkill(int32_t id) {
  // Checks just that the skill exists: an ID added twice is listed twice.
  if (DataManager::instance()->GetSkillDataList().first(&SkillDSData::ID, id)) skillList.push_back(id);
}
