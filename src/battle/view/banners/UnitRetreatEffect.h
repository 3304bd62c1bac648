// One of the player's pilots takes leave of the battle. A tap ends it once he has arrived.
#pragma once

#include "battle/view/banners/Show.h"
#include "core/async/OnePerScene.h"

#include <string>

class BannerFrame;
namespace engine {
class Label;
class Picture;
class TweenPosition;
}  // namespace engine

class UnitRetreatEffect : public OnePerScene<UnitRetreatEffect> {
 public:
  static constexpr float SHOW_DURATION = 2;  // after the pilot has arrived

  using OnEffectFinished = Show::Callback;  // once, on a later frame
  static void ShowEffect(int32_t pilotID, const std::string& pName, const std::string& content,
                         const std::string& cvID, OnEffectFinished callback);
  void OnClick();

  Ref<BannerFrame> frame;
  Ref<engine::Label> labelText, labelName;
  Ref<engine::Picture> texturePilot;
  Ref<Object> setPilot;  // the picture's frame of reference
  Ref<engine::TweenPosition> pilotMoveTweener, textPanelTweener;

  void onCreated() override;

 private:
  Task Play();
  void Close();

  Show show;
  engine::Running playing;
  bool canInput = false;
};
