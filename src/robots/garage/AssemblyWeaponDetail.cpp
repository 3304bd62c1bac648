/*
 * Fills a weapon's sheet with its figures, icon and skills. The uid overload looks the weapon up
 * among the player's own and passes its row and level to the other one, which does the drawing.
 * The grid, the icon and the two extra objects are optional, so each is tested before use.
 */
#include "robots/garage/AssemblyWeaponDetail.h"

#include "assets/ImageManager.h"
#include "data/store/DataManager.h"
#include "pilots/ButtonSkillIcon.h"
#include "rules/robots/ownedItems.h"
#include "ui/widgets/PictureSlot.h"
#include "wire/master/parts.h"
#include "wire/master/skills.h"
#include "wire/player/inventory.h"

COMPONENT(AssemblyWeaponDetail, SkillGrid, NorPart, AdditionalPart)

namespace {

std::vector<int32_t> skillsOf(const WeaponDSData& row) {
  // A weapon that brings a part shows the skills of that part instead of its own ids, and none
  // when the part's row is missing.
  if (!row.AdditionalPartID)
    return {row.IconID, row.IconID2, row.IconID3, row.Skill01ID, row.Skill02ID, row.Skill03ID};
  const auto part =
      DataManager::instance()->GetRobotPartDataList().first(&RobotPartsDSData::ID, row.AdditionalPartID);
  if (!part) return {};
  return {part->Skill01ID, part->Skill02ID, part->Skill03ID};
}

}  // namespace

void AssemblyWeaponDetail::init() {
  DestroyGrid();
  Titleinit();
  if (icon) PictureSlot::of(icon)->clear();
}

void AssemblyWeaponDetail::DestroyGrid() {
  if (!SkillGrid) return;
  for (const auto& skill : SkillGrid->object().children()) skill->destroyNow();
}

void AssemblyWeaponDetail::setWeaponDetail(int64_t uid) {
  if (const auto weapon = ownedWeapon(uid))
    setWeaponDetail(*weapon.row, weapon.item->LV);
  else
    init();
}

void AssemblyWeaponDetail::setWeaponDetail(const WeaponDSData& row, int32_t LV) {
  // The sheet is reused, so the icons of the last weapon go before new ones are added.
  init();
  showFigures(row, LV);
  if (icon)
    PictureSlot::of(icon)->show([&](PictureSlot::Answer answer) {
      ImageManager::Instance()->PerpareWeaponIcon(row.PINID, std::move(answer));
    });
  if (NorPart && AdditionalPart) {
    NorPart->setActive(row.AdditionalPartID == 0);
    AdditionalPart->setActive(row.AdditionalPartID != 0);
  }
  if (!SkillGrid) return;
  const auto known = DataManager::instance()->GetSkillDataList();
  for (const int32_t skill : skillsOf(row))
    if (known.first(&SkillDSData::ID, skill))
      ButtonSkillIcon::Create(SkillGrid->object())->Setup(skill, 1, true, 0, "");
  // Runs after the loop, once the icons to be arranged exist.
  SkillGrid->place();
}
