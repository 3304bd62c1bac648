/*
 * Shows a pilot's standing before the battle and then lets the level bar count up what was earned.
 * Setup fills the row and keeps the gain in earnedExp, and UpdateValue later hands it to the bar.
 * From then on the bar drives the texts through the handlers set in onCreated: each change renews
 * the missing experience, each level reached the level text and its animation.
 */
#include "battle/sync/result/SetResultPilot.h"

#include "battle/sync/result/ResultLevelUpAnim.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/ui/Label.h"
#include "rules/formulas.h"
#include "ui/widgets/LevelBar.h"
#include "ui/widgets/pilotMarks.h"
#include "wire/master/pilots.h"
#include "wire/player/inventory.h"

COMPONENT(SetResultPilot, spriteRareBG, spriteRareText, spriteGrown, spriteReinNum, textureIcon, labelName,
          labelLevel, labelExpIncrease, labelNextExp, sliderExp, mvpGO, animLevelUp)

void SetResultPilot::onCreated() {
  sliderExp->seconds = UPDATE_DURATION;
  sliderExp->changed.add(this, &SetResultPilot::showMissing);
  sliderExp->levelReached.add(this, [this](int32_t) {
    showLevel();
    animLevelUp->Play();
  });
}

void SetResultPilot::Reset() { object().setActive(false); }

void SetResultPilot::Setup(int64_t pilotUID, int32_t origExp, int32_t origLv, int32_t earnExp, bool isMvp) {
  object().setActive(true);
  const auto store = DataManager::instance();
  const auto pilot = store->GetPilotInsList().first(&PilotInstance::UID, pilotUID);
  const auto row = pilot ? store->GetPilotDataList().first(&PilotDSData::ID, pilot->pilotID) : nullptr;
  if (!row) return;
  earnedExp = earnExp;
  mvpGO->setActive(isMvp);
  labelName->text = row->Name;
  labelExpIncrease->text = "+" + std::to_string(earnExp);
  // The bar starts from the old level and experience, so the count has a way to go. The grade is
  // captured by value because the function is kept by the bar beyond this call.
  sliderExp->setup({.level = origLv,
                    .exp = origExp,
                    .cap = Common::GetPilotLvLimit(row->Rare, pilot->ReinNum),
                    .need = [rare = row->Rare](int32_t lv) { return Common::GetPilotNextExp(lv, rare); }});
  showLevel();
  showPilot(*row, pilot->GrowType, pilot->ReinNum,
            {textureIcon, spriteRareText, spriteRareBG, spriteGrown, spriteReinNum});
}

void SetResultPilot::UpdateValue() {
  // Hidden rows are left out. The gain is taken out as it is used, so a second call adds 0 instead
  // of counting it twice.
  if (object().isActive()) sliderExp->gain(std::exchange(earnedExp, 0));
}

void SetResultPilot::showLevel() {
  labelLevel->text = Localize::Get("[00011]") + std::to_string(sliderExp->level());
}

void SetResultPilot::showMissing() {
  constexpr const char* none = "------";
  labelNextExp->text = sliderExp->isFull() ? none : std::to_string(sliderExp->missing());
  // At the level cap the gain is replaced by dashes too, even if the cap is reached in the middle
  // of the count.
  if (sliderExp->isFull()) labelExpIncrease->text = none;
}
