/*
 * Shows the turns used, the units lost and the clear reward, and runs a callback when the page is
 * closed. Setup reads both numbers from ResultMain's static fields, so they must be set before the
 * result scene fills its pages. Show then reveals the reward.
 */
#include "battle/sync/result/ResultClearPanel.h"

#include "assets/SoundManager.h"
#include "battle/sync/result/ResultBonusRewardIcon.h"
#include "battle/sync/result/ResultMain.h"
#include "data/store/BattleResultInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "wire/master/quests.h"

COMPONENT(ResultClearPanel, labelUsedTurn, labelRetreatNum, clearRewardIcon, buttonClose)

void ResultClearPanel::onCreated() {
  OnePerScene::onCreated();
  buttonClose->clicked.add(this, &ResultClearPanel::OnCloseClick);
  object().setActive(false);
}

Task ResultClearPanel::Setup(Ptr<BattleResultInfo> result) {
  labelUsedTurn->text = std::to_string(ResultMain::usedTurnNum);
  labelRetreatNum->text = std::to_string(ResultMain::retreatNum);
  // Without quest data the icon is not set up, and its Show later reveals nothing.
  if (const auto quest = result->questData)
    co_await clearRewardIcon->Setup(quest->RewardType, quest->RewardID, quest->RewardValue, true, true);
}

void ResultClearPanel::Show(OnFinished cb) {
  object().setActive(true);
  clearRewardIcon->Show();
  callback = std::move(cb);
}

void ResultClearPanel::OnCloseClick() {
  SoundManager::PlaySE(SoundDefine::SE_BACK);
  object().setActive(false);
  if (const OnFinished finished = std::exchange(callback, nullptr)) finished();
}
