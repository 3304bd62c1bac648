// The main page of a quest's result: what the account and its pilots have earned, counted up, and the pilot
// who did most.
//
// After the count it leads through the pages that are due, one after the other: the new level, what was
// dropped, the goals met or the first clear, and the helper, who may become a friend.
#pragma once

#include "core/async/OnePerScene.h"

#include <string>
#include <vector>

class BattleResultInfo;
class ClickListener;
class CountUpLabel;
class LevelBar;
class ResultLevelUpAnim;
class SetResultPilot;
namespace engine {
class Button;
class Label;
class Picture;
class TweenAlpha;
class TweenPosition;
}  // namespace engine

class ResultPanel : public OnePerScene<ResultPanel> {
 public:
  enum class ResultState : int32_t { Preparing, Showing, Updating, Waiting };
  static constexpr float UPDATE_DURATION = 2;

  Ref<engine::Label> labelMission, labelPlayerLevel, labelExpIncrease, labelNextExp, labelMoneyIncrease;
  Ref<LevelBar> sliderPlayerExp;
  Ref<CountUpLabel> labelCurrentMoney;
  Ref<ResultLevelUpAnim> animLevelUp;
  std::vector<Ref<SetResultPilot>> setPilots;
  Ref<engine::Picture> textureMVP;
  Ref<engine::Button> buttonEnd, buttonFacebook, buttonLine, buttoniMessage;
  Ref<ClickListener> ground;  // the page itself, for those in a hurry
  Ref<engine::TweenAlpha> alphaTweener;
  Ref<engine::TweenPosition> positionTweener;

  Task Setup(Ptr<BattleResultInfo> result);
  void Show();
  ResultState getState() const { return state; }

  void onCreated() override;

 private:
  void setupAccount();
  int64_t setupPilots();  // the most valuable one
  Task PerpareMVPResource(int64_t pilotUID);

  void FinishShowing();
  void speak();
  void StartUpdating();
  Task count();
  void UpdateFinished();
  void ShowRewards();
  void ShowClearOrBonus();
  void ShowAddFriend();

  void OnEndClick();
  static void QuestComplete();
  std::string shareText() const;
  void OnFacebookClick();
  void OnLineClick();

  Ptr<BattleResultInfo> info;
  std::string mvpVoiceID;  // empty once it was heard
  ResultState state = ResultState::Preparing;
};
