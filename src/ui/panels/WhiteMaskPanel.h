// Fades the screen to white, where it stays, or back from white: for the flashes of a battle.
#pragma once

#include "core/prelude.h"
#include "engine/ui/widgetTweens.h"

class WhiteMaskPanel : public Component {
 public:
  Ref<engine::TweenAlpha> tweener;
  static inline Ref<WhiteMaskPanel> instance;

  void Play(int32_t fType, float duration);  // 1: to white; 0: from white
  void Hide() { object().setActive(false); }

  void onCreated() override;

 private:
  void OnTweenFinished();

  int32_t fadeType = 0;
};
