/*
 * Shows which goals a quest's battle has met and reveals the rewards won by it. Setup compares the
 * reward flags from before and after the battle and waits for the pictures of the three icons.
 * Show relies on what Setup found: it sends the stars down one after another, reveals the rewards,
 * and only then lets the player close the page, which runs the callback.
 */
#include "battle/sync/result/ResultBonusPanel.h"

#include "battle/sync/result/ResultBonusCondition.h"
#include "battle/sync/result/ResultBonusRewardIcon.h"
#include "data/store/BattleResultInfo.h"
#include "engine/ui/Button.h"
#include "wire/master/quests.h"

COMPONENT(ResultBonusPanel, bonusConditions, specialRewardIcon, bonusRewardIcon, clearRewardIcon, buttonClose)

void ResultBonusPanel::onCreated() {
  OnePerScene::onCreated();
  buttonClose->clicked.add(this, &ResultBonusPanel::OnCloseClick);
  object().setActive(false);
}

Task ResultBonusPanel::Setup(Ptr<BattleResultInfo> result) {
  constexpr int32_t allStars = BattleResultInfo::ALL_COMPLETE_REWARD_FLAG,
                    all = BattleResultInfo::ALL_COMPLETE_SPECIAL_FLAG;
  // Only the lowest eight bits are compared: 263 counts as 7.
  const int32_t last = result->lastRewardFlag & 255, cur = result->curRewardFlag & 255;
  // New only if this battle crossed the threshold, with `last` still below it and `cur` at or
  // above it.
  const bool hasBonus = cur != last && cur >= allStars && last < allStars;
  hasSpecialReward = cur != last && cur >= all;
  const auto quest = result->questData;
  if (!quest) co_return;
  const std::pair<int32_t, int32_t> goals[] = {{quest->WarResult1Type, quest->WarResult1Value},
                                               {quest->WarResult2Type, quest->WarResult2Value},
                                               {quest->WarResult3Type, quest->WarResult3Value}};
  // at() throws if the prefab has fewer than three conditions.
  for (size_t i = 0; i < std::size(goals); ++i)
    bonusConditions.at(i)->Setup(goals[i].first, goals[i].second, static_cast<int32_t>(i), last, cur);
  co_await specialRewardIcon->Setup(quest->SpecialRewardType, quest->SpecialRewardID,
                                    quest->SpecialRewardValue, last >= all, hasSpecialReward);
  co_await bonusRewardIcon->Setup(quest->BonusRewardType, quest->BonusRewardID, quest->BounsRewardValue,
                                  last >= allStars, hasBonus);
  // Passed as both owned and new, so it stays hidden until Show reveals it.
  co_await clearRewardIcon->Setup(quest->RewardType, quest->RewardID, quest->RewardValue, true, true);
}

// With the special reward every star falls once more, in gold.
void ResultBonusPanel::Show(OnFinished cb) {
  constexpr float between = 0.2f;
  callback = std::move(cb);
  canQuit = false;
  object().setActive(true);
  float delay = 0;
  // Goals without a falling star take no time: if only the second and third are new, theirs start
  // at 0 and 0.2 seconds. With the special reward all three fall, at 0, 0.2 and 0.4.
  for (const auto& goal : bonusConditions) {
    if (goal->wasMet()) goal->UpdateCompleteDisplay();
    if (hasSpecialReward) goal->SetGoldStar();
    if (!hasSpecialReward && !goal->isNewlyMet()) continue;
    goal->Show(delay);
    delay += between;
  }
  run(revealRewards());
}

Task ResultBonusPanel::revealRewards() {
  co_await engine::seconds(1);
  for (const auto& icon : {specialRewardIcon, bonusRewardIcon, clearRewardIcon}) icon->Show();
  co_await engine::seconds(0.25f);
  // Clicks on the close button are ignored until now, 1.25 seconds after Show.
  canQuit = true;
}

void ResultBonusPanel::OnCloseClick() {
  if (!canQuit) return;
  object().setActive(false);
  if (const OnFinished finished = std::exchange(callback, nullptr)) finished();
}
