// The banner at the start of a turn.
#pragma once

#include "battle/view/banners/Show.h"
#include "core/async/OnePerScene.h"

class BannerFrame;
namespace engine {
class Label;
}

class StartTurnEffect : public OnePerScene<StartTurnEffect> {
 public:
  using OnEffectFinished = Show::Callback;  // once, on a later frame
  static void ShowEffect(int32_t turnNum, OnEffectFinished callback);
  static void HideEffect();  // at once, and nobody is called back

  Ref<BannerFrame> frame;
  Ref<engine::Label> labelRoundNum;

  void onCreated() override;

 private:
  Task Play();

  Show show;
};
