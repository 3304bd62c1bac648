/*
 * Shows the result of one war expedition and then celebrates what the account has gained. Setup
 * takes the stored result, writes the labels and starts the banner of the shared ExpeditionResult,
 * which calls reveal when it is at rest. From there come the reward, the effect for a new level,
 * after it the one for a new grade, and the close button. Closing triggers the panel's action
 * handle, by which the opener goes on.
 */
#include "war/expeditions/ExpeditionResultPanel.h"

#include "assets/ButtonAddSound.h"
#include "battle/sync/result/LevelUpEffect.h"
#include "core/async/HelpDelayer.h"
#include "data/store/DataManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "rules/formulas.h"
#include "rules/war/NationWarCommon.h"
#include "ui/widgets/captions.h"
#include "war/expeditions/ExpeditionResult.h"
#include "wire/battle/expeditions.h"
#include "wire/master/expeditions.h"
#include "wire/player/account.h"

COMPONENT(ExpeditionResultPanel, result, TitleCaption3, winLabel, loseLabel, winCaption, loseCaption,
          USHPointLabel, PKUPointLabel, ContriLabel, ContriCaption)

using Rules = NationWarCommon;

// A negative number brings its own sign, so only those above zero need one added.
std::string ExpeditionResultPanel::pnStringify(int32_t points) {
  return (points > 0 ? "+" : "") + std::to_string(points);
}

void ExpeditionResultPanel::OninitDo() {
  result->init();
  caption(TitleCaption3, "[20504]");
  caption(winCaption, "[20508]");
  caption(loseCaption, "[20509]");
  caption(ContriCaption, "[20505A]");
}

void ExpeditionResultPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(result->CloseButton)
      ->clicked.add(this, &ExpeditionResultPanel::onOkClick);
}

void ExpeditionResultPanel::Setup(const Ptr<ExpeditionData>& expedition) {
  const auto results = DataManager::instance()->GetExpeditionResult();
  const auto found = results->find(expedition->UID);
  const auto row = Rules::getDS(*expedition);
  // Without a stored result or the expedition's row nothing is written and begin is not called. So
  // reveal and hasReward, which read gResData unchecked, run only when it is set.
  if (!found || !*found || !row) return;
  // Kept in the panel because HomeReports erases the result from the store right after Setup,
  // while reveal still needs it.
  gResData = *found;
  writeOn(winLabel, std::to_string(expedition->winCount));
  // What was not won counts as lost: 5 battles with 3 wins give 2.
  writeOn(loseLabel, std::to_string(row->battleTimes - expedition->winCount));
  writeOn(result->missionNameLabel, Rules::getExpeditionName(row, expedition->country));
  // The expedition's own nation gains and the other one loses. For an expedition of USH with a
  // VPAdd of 3 and an enemyVPDeduct of 2, USH shows "+3" and PKU "-2".
  for (const auto& [label, country] : {std::pair(USHPointLabel, Rules::USH), {PKUPointLabel, Rules::PKU}})
    writeOn(label, pnStringify(expedition->country == country ? gResData->VPAdd : -gResData->enemyVPDeduct));
  writeOn(ContriLabel, std::to_string(gResData->contriPtsAdd));
  result->showTeam(expedition->teamslotNumber, [gains = gResData](int64_t pilot) {
    // The two lists belong together by position. The shorter one sets the limit, and a pilot who
    // is not found has gained 0.
    for (size_t i = 0; i < std::min(gains->pilotUIDList.size(), gains->pilotExpGainList.size()); ++i)
      if (gains->pilotUIDList[i] == pilot) return gains->pilotExpGainList[i];
    return 0;
  });
  result->rewardPart->setActive(hasReward());
  result->begin(gResData->bWin, [this] { reveal(); });
}

bool ExpeditionResultPanel::hasReward() const { return gResData->bSpecialAward && gResData->rewardType > 0; }

void ExpeditionResultPanel::reveal() {
  constexpr float afterRewards = 1.2f;
  if (hasReward())
    result->showRewards({{TICU(gResData->rewardType, gResData->rewardID, gResData->rewardValue, 0)}});
  // Due at 1.2, just before letGo brings the button at 1.3. The grade waits for the end of the
  // level's effect.
  HelpDelayer::Instance()->SafeDelayDo(this, afterRewards, [gains = gResData] {
    playLevelUp(gains->accountExpAdd, [gains] { playGradeUp(gains->warratingExpAdd); });
  });
  result->letGo();
}

void ExpeditionResultPanel::playLevelUp(int32_t gain, std::function<void()> onFinish) {
  const auto account = DataManager::instance()->accountData();
  if (!account) return;
  // The account is taken to hold the gain already, so the earlier level is worked out backwards
  // from the present one.
  auto [before, experience] = Common::GetPreLVExpByAddExp_Account(account->LV, account->EXP, gain);
  if (experience >= Common::GetPlayerNextExp(before)) ++before;  // a full bar is the next level's empty one
  // If the way back ends at level 4 with a full bar, before becomes 5. For an account at level 5
  // no effect is played, and the grade follows at once.
  if (before == account->LV) return onFinish();
  LevelUpEffect::Playeff(before, account->LV, LevelUpEffect::STYLE::LEVEL_UP, std::move(onFinish));
}

void ExpeditionResultPanel::playGradeUp(int32_t gain) {
  const auto account = DataManager::instance()->accountData();
  // With 50 points in the grade and a gain of 30, the grade was held before, and nothing is
  // played. With 10 points the gain must have crossed into it, and the step from the grade below
  // is shown.
  if (!account || account->WarratingEXP >= gain) return;
  const auto grade = static_cast<int32_t>(account->WarRatings);
  LevelUpEffect::Playeff(grade - 1, grade, LevelUpEffect::STYLE::GRADE_UP, [] {});
}

void ExpeditionResultPanel::onOkClick() {
  getActionHandle()->Trigger(close);
  removeThis();
}
