// The page of what was dropped in battle. A band opens over the ground, and the icons come in one after the
// other, or all at once for those in a hurry.
#pragma once

#include "core/async/OnePerScene.h"

#include <functional>
#include <vector>

class BattleResultInfo;
class ResultRewardIcon;
namespace engine {
class Button;
class Grid;
class Widget;
}  // namespace engine

class ResultRewardPanel : public OnePerScene<ResultRewardPanel> {
 public:
  using OnFinished = std::function<void()>;
  static constexpr size_t MAX_REWARD_ICON = 15;  // that are there from the start

  Ref<Object> setHeader, band;
  Ref<engine::Widget> spriteMask, spriteTopBar, spriteBottomBar, spriteMainBar;
  Ref<engine::Grid> gridReward;
  Ref<engine::Button> buttonConfirm, buttonSkip;

  Task Setup(Ptr<BattleResultInfo> result);  // until all pictures are there
  void Show(OnFinished cb);

  void onCreated() override;
  void onDisabled() override { rewind(); }

 private:
  void ExpandRewardIcons(size_t size);
  void makeRoom();
  void rewind();
  void OnMaskTweenCompleted();
  void OnMainBarTweenCompleted();
  void ShowRewards();
  Task awaitRewards();
  void OnRewardsShown();
  void OnSkipClick();
  void OnConfirmClick();

  std::vector<Ref<ResultRewardIcon>> icons;
  size_t rewardCount = 0;
  engine::Running revealing;
  bool canClose = false;
  OnFinished callback;
};
