// The page of a quest that has been won for the first time: how it went, and what it brings.
#pragma once

#include "core/async/OnePerScene.h"

#include <functional>

class BattleResultInfo;
class ResultBonusRewardIcon;
namespace engine {
class Button;
class Label;
}  // namespace engine

class ResultClearPanel : public OnePerScene<ResultClearPanel> {
 public:
  using OnFinished = std::function<void()>;

  Ref<engine::Label> labelUsedTurn, labelRetreatNum;
  Ref<ResultBonusRewardIcon> clearRewardIcon;
  Ref<engine::Button> buttonClose;

  Task Setup(Ptr<BattleResultInfo> result);
  void Show(OnFinished cb);

  void onCreated() override;

 private:
  void OnCloseClick();

  OnFinished callback;
};
