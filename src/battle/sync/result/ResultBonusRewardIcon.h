// One of a quest's rewards. Until it has been won nobody sees what it is.
#pragma once

#include "battle/sync/result/RewardTile.h"
#include "rewards/model/RewardLook.h"

class ResultBonusRewardIcon : public RewardTile {
 public:
  Ref<Object> getSpriteGO, effectItemGotGO;  // marks it as won; celebrates that

  // `got`: the player has it; `isNew`: since this battle. Until its picture is there, or cannot be had.
  Task Setup(int32_t rType, int32_t rID, int32_t rCount, bool got, bool isNew);
  void Show();  // reveals a new one

 private:
  void UpdateIconDisplay();

  RewardLook look;
  int32_t rewardType = 0, rewardCount = 0;
  bool newReward = false;
};
