// The scene in which a quest's result is shown. It fills its pages behind the loading cover and then opens
// the main one, which leads through the others and home.
#pragma once

#include "core/prelude.h"

class ResultAddFriendPanel;
class ResultBonusPanel;
class ResultClearPanel;
class ResultPanel;
class ResultRewardPanel;

class ResultMain : public Component {
 public:
  // Of the last battle, for the page of a cleared quest.
  static inline int32_t usedTurnNum = 0;
  static inline int32_t retreatNum = 0;  // the player's units that it lost

  Ref<ResultAddFriendPanel> panelAddFriend;
  Ref<ResultRewardPanel> panelReward;
  Ref<ResultPanel> panelMain;
  Ref<ResultBonusPanel> panelBonus;
  Ref<ResultClearPanel> panelClear;

  void onFirstActive() override { run(InitScene()); }

 private:
  Task InitScene();
};
