/*
 * Fills the pages of the result scene one after another, then lifts the loading cover and starts
 * the main page. Without a stored result it goes straight home.
 */
#include "battle/sync/result/ResultMain.h"

#include "battle/sync/result/ResultAddFriendPanel.h"
#include "battle/sync/result/ResultBonusPanel.h"
#include "battle/sync/result/ResultClearPanel.h"
#include "battle/sync/result/ResultPanel.h"
#include "battle/sync/result/ResultRewardPanel.h"
#include "data/store/BattleResultInfo.h"
#include "data/store/DataManager.h"
#include "ui/panels/ScreenManager.h"
#include "ui/scenes/GameManager.h"

COMPONENT(ResultMain, panelAddFriend, panelReward, panelMain, panelBonus, panelClear)

Task ResultMain::InitScene() {
  const auto result = DataManager::instance()->resultData();
  if (!result) {
    ScreenManager::instance()->ShowLoading(true, 0);
    GameManager::ChangeScene(GameManager::Scenes::Home);
    co_return;
  }
  panelAddFriend->Setup(*result);
  co_await panelReward->Setup(result);
  co_await panelMain->Setup(result);
  // Only one of the two pages is filled. The condition has to match the one in
  // ResultPanel::ShowClearOrBonus, which would otherwise open an empty page.
  if (result->hasBonus || result->hasSpecial)
    co_await panelBonus->Setup(result);
  else
    co_await panelClear->Setup(result);
  ScreenManager::instance()->HideLoading(0);
  panelMain->Show();
}
