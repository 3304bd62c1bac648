/*
 * Fills the summary page with pilot, robot and statuses, and marks how far the current values are
 * from the base ones. Setup makes a second sheet with the current weapon's bounds applied, and
 * UpdatePilot and UpdateRobot compare it with the base values of the unit's own sheet.
 * UpdateStatus then sorts the statuses and hands them to the icons of a shelf that onCreated
 * filled and Setup has just cleared.
 */
#include "battle/view/details/SetDetailSummary.h"

#include "battle/combat/IStatusOwner.h"
#include "battle/combat/Status.h"
#include "battle/flow/BattleResourceManager.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitInfo.h"
#include "battle/units/Weapon.h"
#include "battle/view/details/StatusIcon.h"
#include "battle/view/details/spriteName.h"
#include "core/texts/Localize.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Sprite.h"
#include "rules/formulas.h"

COMPONENT(SetDetailSummary, texturePilotIcon, textureRobotIcon, spriteRareBG, spriteRareText,
          spritePilotGrown, spritePilotReinNum, spriteRobotCategory, spriteRobotLandform, sliderRobotHP,
          labelPilotName, labelPilotLv, labelPilotNation, labelPilotAI, labelPilotMelee, labelPilotLuck,
          labelPilotDef, labelPilotShoot, labelPilotMana, labelPilotRespon, labelRobotName,
          labelRobotCurrentHP, labelRobotFullHP, labelRobotNation, labelRobotDexterity, labelRobotComputer,
          labelRobotMovement, labelRobotPenetration, labelRobotBlast, labelRobotCutOff, labelCost, AICaption,
          HPCaption, NationCaption, MeleeCaption, LuckCaption, DefCaption, ShotCaption, ManaCaption,
          RespondCaption, cacheRoot, gridStatus)

using engine::formatText;

void SetDetailSummary::onCreated() {
  // The lambda fixes the second argument of Create, so that these icons take touches and can open
  // the detail panel.
  icons.fill(CACHED_ICON_NUM, cacheRoot, gridStatus,
             [](Object& parent) { return StatusIcon::Create(parent, true); });
  // The captions do not depend on the unit, so they are set once here and not in Setup.
  const std::pair<Ref<engine::Label>, const char*> captions[] = {
      {AICaption, "[00020]"},    {HPCaption, "[00045]"},   {NationCaption, "[00012]"},
      {MeleeCaption, "[00014]"}, {LuckCaption, "[00018]"}, {DefCaption, "[00015]"},
      {ShotCaption, "[00016]"},  {ManaCaption, "[00019]"}, {RespondCaption, "[00017]"}};
  for (const auto& [label, key] : captions) label->text = Localize::Get(key);
  object().setActive(false);
}

void SetDetailSummary::Setup(Unit& u) {
  icons.clear();
  const Ref<Weapon> weapon = u.GetCurWeapon();
  // The weapon's bounds are applied to a clone, so that looking at the page does not change the
  // sheet the battle uses. Without a current weapon nothing is applied and the unit's own sheet
  // serves for both sides of the comparison.
  const Ptr<UnitInfo> buffed = weapon ? u.unitInfo->Clone() : u.unitInfo;
  if (weapon) buffed->SetupBoundsAsWeapon(u, *weapon);
  UpdatePilot(u, *buffed);
  UpdateRobot(u, *buffed);
  labelCost->text = std::to_string(u.unitInfo->cost);
  UpdateStatus(u);
}

// The colour is given as bare hex digits and closed after the number, so the difference has its
// own colour. A base of 50 and a current 45 with "B0FE89" give "[B0FE89]45[-]([FF0000]-5[-])";
// equal values give the number alone.
std::string SetDetailSummary::SetNumString(const std::string& colour, int32_t baseNum, int32_t curNum) {
  const int32_t d = curNum - baseNum;
  const std::string number = std::to_string(curNum);
  // The minus sign comes from the number itself; a gain is told by green alone, without a plus.
  const std::string tail = d == 0 ? "" : formatText("({0}{1}[-])", d > 0 ? "[00FF00]" : "[FF0000]", d);
  return (colour.empty() ? number : "[" + colour + "]" + number + "[-]") + tail;
}

void SetDetailSummary::UpdatePilot(const Unit& u, const UnitInfo& buffed) {
  const UnitInfo& sheet = *u.unitInfo;
  labelPilotName->text = sheet.pilotName();
  labelPilotLv->text = Localize::Get("[00011]") + std::to_string(sheet.pilotLevel);
  labelPilotNation->text = Localize::Get(formatText("[N{0:0000}]", sheet.pilotNation()));
  labelPilotAI->text = Localize::Get(formatText("[AI{0:0000}]", u.aiStyle));
  labelPilotMelee->text = SetNumString(sheet.baseMelee, buffed.melee);
  labelPilotDef->text = SetNumString(sheet.baseCon, buffed.con);
  labelPilotShoot->text = SetNumString(sheet.baseShoot, buffed.shoot);
  labelPilotRespon->text = SetNumString(sheet.baseDex, buffed.dex);
  labelPilotLuck->text = SetNumString(sheet.baseLuk, buffed.luk);
  labelPilotMana->text = SetNumString(sheet.baseMp, buffed.mp);
  spriteRareBG->sprite = spriteName(Common::RareFrame, sheet.pilotRare());
  spriteRareText->sprite = spriteName(Common::RareText, sheet.pilotRare());
  texturePilotIcon->texture = BattleResourceManager::GetPilotIcon(sheet.pilotID());
  // Without a picture the whole object is hidden, so that no empty frame or earlier pilot remains.
  texturePilotIcon->object().setActive(*texturePilotIcon->texture != nullptr);

  // Growth type and reinforcements are shown for the player's own units only; for others the names
  // are emptied, which also clears what an own unit left on the page.
  const bool isOwn = u.owner == Common::Owner::Self;
  spritePilotGrown->sprite = isOwn ? spriteName(Common::GrowIcon, sheet.pilotGrownType) : "";
  spritePilotReinNum->sprite = isOwn ? spriteName(Common::ReinNum, sheet.pilotReinNum) : "";
}

void SetDetailSummary::UpdateRobot(const Unit& u, const UnitInfo& buffed) {
  const UnitInfo& sheet = *u.unitInfo;
  textureRobotIcon->texture = BattleResourceManager::GetRobotIcon(sheet.groupName);
  textureRobotIcon->object().setActive(*textureRobotIcon->texture != nullptr);
  labelRobotName->text = sheet.uName;
  spriteRobotCategory->sprite = Common::GetRobotCategoryIcon(sheet.category);
  spriteRobotLandform->sprite = Common::GetRobotLandformIcon(sheet.landform);
  labelRobotNation->text = Localize::Get(formatText("[N{0:0000}]", sheet.nation));
  labelRobotCurrentHP->text = std::to_string(u.curHP);
  labelRobotFullHP->text = "/" + std::to_string(sheet.baseHp);
  // The maximum keeps the division valid for a base of 0. With 450 of 1800 the bar stands at 0.25.
  sliderRobotHP->value = static_cast<float>(u.curHP) / static_cast<float>(std::max(1, sheet.baseHp));
  // The first argument is the label's colour, the same as for this value on the robot's page.
  labelRobotPenetration->text = SetNumString("B0FE89", sheet.baseAPDef, buffed.apDef);
  labelRobotBlast->text = SetNumString("FA5959", sheet.baseHEDef, buffed.heDef);
  labelRobotCutOff->text = SetNumString("3F90FE", sheet.baseCSDef, buffed.csDef);
  labelRobotMovement->text = SetNumString(sheet.baseMove, buffed.move);
  labelRobotDexterity->text = SetNumString(sheet.baseManeuvering, buffed.maneuvering);
  labelRobotComputer->text = SetNumString(sheet.baseOperation, buffed.operation);
}

// The unit's own first, then those of its weapons; buffs before debuffs. Those of a weapon that is not in use
// are covered.
void SetDetailSummary::UpdateStatus(Unit& u) {
  // A status without an owner gets -1, the same as one whose owner reports -1; both count as the
  // unit's own.
  const auto weaponOf = [](const Ptr<Status>& status) {
    return status->owner ? status->owner->Get_WID() : -1;
  };
  // Pairs compare by their first member, then the second, and false comes before true: own buffs,
  // own debuffs, weapon buffs, weapon debuffs.
  const auto rank = [&](const Ptr<Status>& status) {
    return std::pair(weaponOf(status) != -1,
                     status->Type() == static_cast<int32_t>(Common::StatusType::Debuff));
  };
  List<Status> statuses = u.Get_statusList();
  // The sort has to be stable, so that statuses of equal rank stay in the order of the unit's
  // list.
  std::stable_sort(statuses.begin(), statuses.end(),
                   [&](const auto& a, const auto& b) { return rank(a) < rank(b); });
  const Ref<Weapon> inUse = u.GetCurWeapon();
  for (const auto& status : statuses) {
    const Ref<StatusIcon> icon = icons.next();
    // When the icons run out the rest is dropped. As the list is sorted, debuffs of weapons are
    // the first to be lost.
    if (!icon) break;
    const int32_t weapon = weaponOf(status);
    // The unit's own statuses are never covered. One of weapon 3 is uncovered only while weapon 3
    // is in use, and with no weapon in use all weapon statuses are covered.
    icon->Setup(status, weapon == -1 || (inUse && inUse->Get_WID() == weapon), StatusIcon::defaultSize);
  }
  icons.place();
}
