// The icon of something that was dropped in battle.
#pragma once

#include "battle/sync/result/RewardTile.h"

struct BattleDropItem;
namespace engine {
class TweenAlpha;
}

class ResultRewardIcon : public RewardTile {
 public:
  Ref<Object> newSpriteGO;  // marks what the player has never had
  Ref<engine::TweenAlpha> alphaTweener;

  static Ref<ResultRewardIcon> Create(Object& parent);

  Task Setup(BattleDropItem item);  // until its picture is there, or cannot be had
  void Show(float delay);
  void Show();  // at once
  void Reset();

  void onDisabled() override { rewind(); }

 private:
  void rewind();
};
