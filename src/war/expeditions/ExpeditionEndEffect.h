// The banner across the screen when a team sets out on an expedition, and when it is back. It stays until the
// player taps it away.
//
//   ExpeditionEndEffect::Create(*host)->ShowEffect(true, false, [] { ExpeditionEndEffect::RemovePanel(); });
#pragma once

#include "core/async/LinkCallBack.h"
#include "ui/panels/BaseInsCreatable.h"

#include <functional>
#include <string>

class BannerFrame;
namespace engine {
class Button;
class Label;
class Sprite;
class TweenAlpha;
}  // namespace engine

class ExpeditionEndEffect : public BaseInsCreatable<ExpeditionEndEffect> {
 public:
  static constexpr auto prefabPath = "prefabs/NationalWar/Expedition Bar Effect";
  using OnEffectFinished = std::function<void()>;

  Ref<BannerFrame> frame;
  Ref<Object> setWinGO;
  Ref<engine::Label> labelWinHeader, labelWinFooter;
  Ref<engine::Sprite> spriteWinComplete;
  Ref<engine::TweenAlpha> stampTweener;
  Ref<engine::Button> buttonQuit;
  std::string strWinHeader, strWinFooter;        // at the start
  std::string strfinWinHeader, strfinWinFooter;  // at the end
  std::string strLoseHeader = "ALL UNIT RETREAT", strLoseFooter = "ALL SYSTEM OFFLINE";

  void ShowEffect(bool isWin, bool isStart, OnEffectFinished callback);
  void SetupEffect(OnEffectFinished callback);  // empty and hidden, until it is shown
  void OnQuitClick();                           // hides it, unless what followed has removed it

  // Of the one that is there.
  static LCB ShowEffectLCB(bool isWin, bool isStart);  // fires when the player has tapped it away
  static void HideEffect();
  static void GOnQuitClick();
  static void RemovePanel();

  void onFirstActive() override;

 private:
  void Reset();
  Task enableQuit();

  OnEffectFinished onFinished;
};
