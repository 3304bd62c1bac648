/*
 * Shows how a feeding has changed a pilot, once the effect is over. `setDetail` takes the new
 * state from the server's reply and the old level and rank from the workshop, where they were kept
 * from before the feeding, and compares the two. The button back clears up after the feeding
 * before the workshop changes the page.
 */
#include "pilots/UpgradePilotResult.h"

#include "assets/SoundManager.h"
#include "data/store/DataManager.h"
#include "engine/animation/Animator.h"
#include "pilots/PilotDetail.h"
#include "pilots/UpgradePilotPanel.h"
#include "pilots/pilotStats.h"
#include "rules/formulas.h"
#include "rules/teams/GroupCommon.h"
#include "ui/panels/Lessons.h"
#include "ui/widgets/captions.h"
#include "wire/master/pilots.h"
#include "wire/player/inventory.h"
#include "wire/player/workshop.h"

COMPONENT(UpgradePilotResult, resultDetail, buttonBackward, oldLVLimit, newLVLimit, EXPGain, LevelUpCaption,
          LimitSprite, LevelUp, EXPBar, SkillGrid)

void UpgradePilotResult::onFirstActive() {
  caption(LevelUpCaption, "[10259]");
  buttonBackward->clicked.add(this, [] {
    // Those on this list have been fed away, so it is emptied before `OnBackClick` opens the
    // feeding page again.
    pilotWorkshop().FeedingList.clear();
    pilotWorkshop().effectAni->set("state", 0);
    pilotWorkshop().OnBackClick();
  });
}

void UpgradePilotResult::setDetail(const ResponseEnhancePilot& REP) {
  // `result` must be there; `EndEffect` sees to that.
  const PilotInstance& pilot = *REP.result;
  const auto row = DataManager::instance()->GetPilotDataList().first(&PilotDSData::ID, pilot.pilotID);
  resultDetail->Init();
  resultDetail->updateDetail(pilot, row);
  EXPGain->text = "+" + std::to_string(REP.expGain);
  if (!row) return;
  showGrowth(pilot, *row);
  showSkills(pilot, *row);
  Lessons::screenStands();
}

void UpgradePilotResult::showGrowth(const PilotInstance& pilot, const PilotDSData& row) const {
  const int32_t levelBefore = pilotWorkshop().targetLv, rankBefore = pilotWorkshop().targetRein;
  showLevelOf(oldLVLimit, levelBefore, Common::GetPilotLvLimit(row.Rare, rankBefore));
  showLevelOf(newLVLimit, pilot.LV, Common::GetPilotLvLimit(row.Rare, pilot.ReinNum));
  // With a `ReinNum` of 2 the pips at 0 and 1 are blue and the rest black.
  for (int32_t rank = 0; rank < std::ssize(LimitSprite); ++rank)
    LimitSprite[static_cast<size_t>(rank)]->sprite =
        rank < pilot.ReinNum ? "upgrade_point_blue" : "upgrade_point_black";
  LevelUp->setActive(levelBefore < pilot.LV);
  // Level and rank are compared apart, so both sounds can play.
  if (levelBefore < pilot.LV) SoundManager::PlaySE("S11");
  if (rankBefore < pilot.ReinNum) SoundManager::PlaySE("S22");
  showExp(EXPBar, pilot.LV, pilot.EXP, row.Rare);
}

// Here a won quest alone opens the skill that asks for it, whatever his level.
void UpgradePilotResult::showSkills(const PilotInstance& pilot, const PilotDSData& row) {
  auto all = GroupCommon::getPilotSkillsStatus(row, pilot.LV);
  // A skill without a quest keeps what his level has decided.
  for (auto& skill : all)
    if (skill.SkillConQuest != 0) skill.Success = GroupCommon::isQuestClear(skill.SkillConQuest);
  skills.grid = SkillGrid;
  skills.show(all);
}
