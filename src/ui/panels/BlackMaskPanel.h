// Fades the screen to black, lets the caller change what lies behind, and fades back.
//
// Played while it fades, it begins anew, and the new actions replace the old ones.
#pragma once

#include "core/prelude.h"
#include "engine/ui/widgetTweens.h"

#include <functional>

class BlackMaskPanel : public Component {
 public:
  using OnFadedIn = std::function<void()>;
  using OnFadedOut = std::function<void()>;
  static constexpr float DURATION = 1;

  Ref<engine::TweenAlpha> tweener;
  static inline Ref<BlackMaskPanel> instance;
  OnFadedIn onFadedIn;
  OnFadedOut onFadedOut;

  void Play(OnFadedIn cbFadeIn, OnFadedOut cbFadeOut, float t = DURATION);

  void onCreated() override;

 private:
  void OnFinished();

  int32_t fadeType = 0;  // 1 while it fades back
};
