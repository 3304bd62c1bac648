// The banner at the start of a battle.
#pragma once

#include "battle/view/banners/Show.h"
#include "core/async/OnePerScene.h"

#include <string>

class BannerFrame;
namespace engine {
class Label;
class Sprite;
class TweenAlpha;
}  // namespace engine

class StartGameEffect : public OnePerScene<StartGameEffect> {
 public:
  using OnEffectFinished = Show::Callback;  // once, on a later frame
  static void ShowEffect(OnEffectFinished callback);
  static void HideEffect();  // at once, and nobody is called back

  Ref<BannerFrame> frame;
  Ref<engine::Label> labelHeader, labelFooter;
  Ref<engine::Sprite> spriteEngage;
  Ref<engine::TweenAlpha> engageTweener;
  std::string strHeader = "ALL SYSTEM ONLINE", strFooter = "MOBILE ARMOR SIGNATURE DETECTED";

  void onCreated() override;

 private:
  void Reset();
  void Play();
  Task DelayHide();

  Show show;
};
