// The banner at the end of a battle. It stays until the player taps it away.
#pragma once

#include "battle/view/banners/Show.h"
#include "core/async/OnePerScene.h"

#include <string>

class BannerFrame;
namespace engine {
class Button;
class Label;
class Sprite;
class TweenAlpha;
}  // namespace engine

class EndGameEffect : public OnePerScene<EndGameEffect> {
 public:
  using OnEffectFinished = Show::Callback;  // once, when it is tapped away
  static void ShowEffect(bool isWin, OnEffectFinished callback);
  static void HideEffect();  // at once, and nobody is called back

  Ref<BannerFrame> frame;
  Ref<Object> setWinGO, setLoseGO;
  Ref<engine::Label> labelWinHeader, labelWinFooter, labelLoseHeader, labelLoseFooter;
  Ref<engine::Sprite> spriteWinComplete, spriteLoseComplete;
  Ref<engine::TweenAlpha> winSpriteTweener, loseSpriteTweener;
  Ref<engine::Button> buttonQuit;
  std::string strWinHeader = "TARGET ACHIIEVED", strWinFooter = "ALL TASKS FULFILLED",
              strLoseHeader = "ALL UNIT RETREAT", strLoseFooter = "ALL SYSTEM OFFLINE";

  void onCreated() override;

 private:
  void Reset();
  void Play(bool isWin);
  Task DelayFinish();
  void OnQuitClick();

  Show show;
};
