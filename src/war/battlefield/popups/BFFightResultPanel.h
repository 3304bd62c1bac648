// How a fight of the player's own team has ended: his pilot against the defender, with names, winning streaks
// and grades, and what the fight was worth.
//
// The pop-up's animation calls `ShowContent` when the result is revealed and `HideResult` at its end; a tap
// jumps there.
#pragma once

#include "core/async/OnePerScene.h"
#include "wire/record.h"

#include <functional>

namespace engine {
class Animator;
class Button;
class Label;
class Picture;
class Sprite;
class TweenAlpha;
class TweenColor;
}  // namespace engine
struct StrongholdSingleBattleReport;

class BFFightResultPanel : public OnePerScene<BFFightResultPanel> {
 public:
  using OnFinished = std::function<void()>;

  Ref<engine::TweenAlpha> tweenMask, tweenPanel;  // the mask comes; in the end all goes
  Ref<engine::TweenColor> tweenLose;
  Ref<engine::Animator> animator;
  Ref<engine::Button> FullScreenBtn;
  Ref<engine::Sprite> spriteLeftBG, spriteRightBG, spriteLeftBar, spriteRightBar, spriteCountry;
  Ref<Object> setWin, setLose;
  Ref<engine::Label> labelCountry;  // the points
  // The player's side, and the other.
  Ref<Object> setAttackerTexture, setDefenderTexture;  // are moved and scaled to the pilot's picture
  Ref<engine::Picture> textureAttacker, textureDefender;
  Ref<engine::Label> labelAttackerName, labelAttackerWinNum, labelDefenderName, labelDefenderWinNum;
  Ref<engine::Sprite> spriteAttackerRank, spriteDefenderRank;

  bool isShowing = false;

  void Show(bool isWin, int32_t pointAdded, const Ptr<StrongholdSingleBattleReport>& report, OnFinished cb);
  void ShowContent();
  void HideResult();

  void onCreated() override;

 private:
  void paintSides() const;
  void showSides(const StrongholdSingleBattleReport& report);
  void skip();
  void close();

  OnFinished callback;
  std::string voiceID;
  bool isBattleWin = false, skiping = false;
};
