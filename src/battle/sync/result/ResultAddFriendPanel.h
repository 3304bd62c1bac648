// Offers to ask the helper of the battle for his friendship.
#pragma once

#include "core/async/OnePerScene.h"
#include "ui/panels/Asking.h"

class BattleResultInfo;
namespace engine {
class Button;
class Label;
class Picture;
class Sprite;
class TweenAlpha;
class TweenScale;
}  // namespace engine

class ResultAddFriendPanel : public OnePerScene<ResultAddFriendPanel> {
 public:
  Ref<engine::Label> labelName, labelPilotLv, labelATK;
  Ref<engine::Sprite> spriteRareBG, spriteRareText, spriteGrow, spriteRein, spriteUnitType, spriteLandform;
  Ref<engine::Picture> texturePilotIcon;
  Ref<engine::Button> buttonRequest, buttonCancel;
  Ref<engine::TweenScale> scaleTweener;
  Ref<engine::TweenAlpha> alphaTweener;

  // Has to run before isFilled() and Show(), as it alone sets helperID.
  void Setup(const BattleResultInfo& result);
  bool isFilled() const { return helperID != 0; }  // otherwise there is nobody to ask
  void Show();

  void onCreated() override;

 private:
  void setButtons(bool on);
  void OnRequestClick();
  void OnRequestCallback(int64_t reqAction, int64_t reqResult);
  void OnCancelClick();

  // Whom OnRequestClick asks. It stays 0 unless Setup finds that the remembered helper is the one
  // in the battle's result.
  int64_t helperID = 0;
  // Sends the request, and decides in OnRequestCallback whether a reply is taken.
  Asking asking;
};
