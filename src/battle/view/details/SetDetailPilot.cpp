/*
 * Fills the pilot's page from a unit's sheet, and from the player's own pilot list where the sheet
 * is not enough. Setup empties the icon shelf first, then writes labels, experience, picture and
 * skills; the four steps read the unit and do not depend on each other's results. Only the skills
 * use the shelf, which onCreated must have filled before.
 */
#include "battle/view/details/SetDetailPilot.h"

#include "battle/units/Unit.h"
#include "battle/units/UnitInfo.h"
#include "battle/view/pilotPicture.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Sprite.h"
#include "pilots/SkillIcon.h"
#include "pilots/SkillInfo.h"
#include "rules/formulas.h"
#include "wire/master/pilots.h"
#include "wire/master/skills.h"
#include "wire/player/inventory.h"

COMPONENT(SetDetailPilot, texturePilot, labelName, labelNextExp, labelLv, labelNation, labelRace, labelAI,
          labelMelee, labelDef, labelShoot, labelRespon, labelLuck, labelMana, sliderExp, spriteReinNum,
          cacheRoot, gridSkill)

using engine::formatText;

void SetDetailPilot::onCreated() {
  icons.fill(CACHED_ICON_NUM, cacheRoot, gridSkill, &SkillIcon::Create);
  object().setActive(false);
}

void SetDetailPilot::Setup(Unit& u) {
  icons.clear();
  UpdateBasic(u);
  UpdateExperience(u);
  UpdateTexture(u);
  UpdateSkills(u);
}

// Nation, race and AI style become text keys with the number padded to four digits, so nation 7 is
// looked up as "[N0007]".
void SetDetailPilot::UpdateBasic(const Unit& u) {
  const UnitInfo& sheet = *u.unitInfo;
  labelName->text = sheet.pilotName();
  labelLv->text = std::to_string(sheet.pilotLevel);
  labelNation->text = Localize::Get(formatText("[N{0:0000}]", sheet.pilotNation()));
  labelRace->text = Localize::Get(formatText("[PR{0:0000}]", sheet.pilotRace()));
  labelAI->text = Localize::Get(formatText("[AI{0:0000}]", u.aiStyle));
  // These are the base values of the sheet; what statuses add is not shown on this page.
  const std::pair<Ref<engine::Label>, int32_t> values[] = {
      {labelMelee, sheet.baseMelee}, {labelDef, sheet.baseCon},  {labelShoot, sheet.baseShoot},
      {labelRespon, sheet.baseDex},  {labelLuck, sheet.baseLuk}, {labelMana, sheet.baseMp}};
  for (const auto& [label, value] : values) label->text = std::to_string(value);
}

// Of pilots that are not the player's nothing is known: their bar is full.
void SetDetailPilot::UpdateExperience(const Unit& u) {
  const UnitInfo& sheet = *u.unitInfo;
  // The sheet has no experience points, so the player's own record is sought by UID; it is null
  // for a pilot not in that list.
  const auto pilot = DataManager::instance()->GetPilotInsList().first(&PilotInstance::UID, sheet.pilotUID);
  // A pilot at the level limit for its rarity and reinforcements counts as not growing: the label
  // is hidden and the bar full, as for one without a record.
  const bool isGrowing =
      pilot && sheet.pilotLevel < Common::GetPilotLvLimit(sheet.pilotRare(), pilot->ReinNum);
  const int32_t next = isGrowing ? Common::GetPilotNextExp(sheet.pilotLevel, sheet.pilotRare()) : 0;
  labelNextExp->object().setActive(isGrowing);
  labelNextExp->text = std::to_string(next);
  // A next above 0 implies that pilot is not null, so this test guards both the pointer and the
  // division. With 30 points of 120 the bar stands at 0.25.
  sliderExp->value = next > 0 ? static_cast<float>(pilot->EXP) / static_cast<float>(next) : 1;
  for (size_t i = 0; i < spriteReinNum.size(); ++i) {
    // With a ReinNum of 2 the sprites 0 and 1 are green and the rest black.
    const bool isReached = pilot && static_cast<int32_t>(i) < pilot->ReinNum;
    spriteReinNum[i]->sprite = isReached ? "upgrade_point_green" : "upgrade_point_black";
  }
}

void SetDetailPilot::UpdateTexture(const Unit& u) {
  showPilotPicture(*texturePilot, texturePilot->object(), u.unitInfo->pilotData);
}

void SetDetailPilot::UpdateSkills(const Unit& u) {
  for (const auto& row : u.unitInfo->pilotSkillList) {
    const Ref<SkillIcon> icon = icons.next();
    // Skills beyond the cached icons are left out.
    if (!icon) break;
    const auto info = make<SkillInfo>({.id = row->ID, .dsData = row});
    info->AddOwner(Common::SkillOwnerType::Pilot, u.unitInfo->pilotName());
    icon->Setup(info, 0);
  }
  icons.place();
}
