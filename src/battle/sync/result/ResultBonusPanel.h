// The page of a quest's goals and rewards, shown when a battle has met new ones.
#pragma once

#include "core/async/OnePerScene.h"

#include <functional>
#include <vector>

class BattleResultInfo;
class ResultBonusCondition;
class ResultBonusRewardIcon;
namespace engine {
class Button;
}

class ResultBonusPanel : public OnePerScene<ResultBonusPanel> {
 public:
  using OnFinished = std::function<void()>;

  std::vector<Ref<ResultBonusCondition>> bonusConditions;
  Ref<ResultBonusRewardIcon> specialRewardIcon, bonusRewardIcon, clearRewardIcon;
  Ref<engine::Button> buttonClose;

  Task Setup(Ptr<BattleResultInfo> result);  // until all pictures are there
  void Show(OnFinished cb);

  void onCreated() override;

 private:
  Task revealRewards();
  void OnCloseClick();

  bool hasSpecialReward = false;  // won in this battle
  bool canQuit = false;
  OnFinished callback;
};
