/*
 * Shows how an item stands after it was built or enhanced. setDetail() decides whether there is an
 * earlier state to compare with, fills one sheet or two, and shows the area for a part or a
 * weapon. Both buttons go through leave(), which hands control back to the workshop.
 */
#include "robots/workshop/PartsResultPanel.h"

#include "assets/ButtonAddSound.h"
#include "engine/ui/Atlas.h"
#include "robots/garage/AssemblyDetail.h"
#include "robots/garage/AssemblyWeaponDetail.h"
#include "robots/workshop/EquipmentView.h"
#include "robots/workshop/UpgradePartsPanel.h"
#include "robots/workshop/sheets.h"
#include "rules/Equipment.h"
#include "ui/panels/Lessons.h"
#include "ui/widgets/captions.h"

COMPONENT(PartsResultPanel, Title, Result, PartArea, WeaponArea, oldPartDetail, newPartDetail,
          oldWeaponDetail, newWeaponDetail, ResultTexture, buttonConfirm, buttonBackward)

void PartsResultPanel::onFirstActive() {
  caption(Title, "[10152]");
  caption(buttonConfirm, "[10153]");
  ButtonAddSound::addOKBtnSound(buttonConfirm)->clicked.add(this, &PartsResultPanel::leave);
  buttonBackward->clicked.add(this, &PartsResultPanel::leave);
}

void PartsResultPanel::leave() {
  // The blueprint is forgotten before the workshop chooses the page to go back to.
  UpgradePartsPanel::instance->targetItemUID = 0;
  UpgradePartsPanel::instance->OnBackClick();
}

// What has become something else has nothing to be compared with.
void PartsResultPanel::setDetail(const Equipment& item, int32_t levelBefore, uint8_t result) {
  // Only a success at the highest level counts as a change into something else; a failure there
  // still shows both sheets.
  const bool isRankUp = result == success && levelBefore >= Equipment::highestLevel;
  const bool isAlone = isRankUp || result == production;
  Result->show(item);
  // After a rise from 3 to 4 the old sheet is filled for level 3 and the new one for level 4. A
  // lone item uses the old sheet with its present level.
  const bool asPart = showSheets(item, {oldPartDetail, oldWeaponDetail}, isAlone ? item.LV : levelBefore);
  if (!isAlone) showSheets(item, {newPartDetail, newWeaponDetail}, item.LV, levelBefore);
  newPartDetail->object().setActive(!isAlone);
  newWeaponDetail->object().setActive(!isAlone);
  PartArea->object().setActive(asPart);
  WeaponArea->object().setActive(!asPart);
  for (const auto& area : {PartArea, WeaponArea}) area->place();
  showStamp(result);
  Lessons::screenStands();
}

void PartsResultPanel::showStamp(uint8_t result) const {
  ResultTexture->object().setActive(result != production);
  if (result == production) return;
  ResultTexture->texture =
      engine::loadPicture(result == success ? "Enhance Ani/UI_energize/texture/Enhance_complete"
                                            : "Enhance Ani/UI_energize/texture/Enhance_fail");
  // The same picture serves one result after another, so its tweens are started again each time.
  for (const auto& tween : ResultTexture->object().components<engine::Tweener>()) tween->restart(true);
}
