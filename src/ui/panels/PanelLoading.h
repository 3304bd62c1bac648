// The small overlay: an emblem that builds itself up and falls apart, beside a text that rolls into place.
#pragma once

#include "core/prelude.h"
#include "engine/ui/widgetTweens.h"
#include "ui/panels/LoadingText.h"
#include "ui/panels/SpriteAnimation.h"

class PanelLoading : public Component {
 public:
  Ref<engine::Label> labelLoading;
  Ref<Object> loadingGO;  // carries the animated sprite
  Ref<engine::TweenAlpha> alphaTweenR, alphaTweenL, alphaTweenC;
  Ref<Object> coverGO;
  Ref<engine::TweenAlpha> opening;  // of all but the cover

  void Show(bool cover);
  void Hide() { object().setActive(false); }

  void onCreated() override;
  void onStep() override;

 private:
  static constexpr int32_t SPRITE_ANIMATION_FPS = 21;

  Task loop();
  void fade(bool forward);

  Ref<SpriteAnimation> animIn, animOut;
  engine::Running running;
  bool isInFinished = false, isOutFinished = false;
  LoadingText text;
};
