// The banner of the raids over the home scene, there while one runs.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Picture.h"

class T3DMenuPanel : public Component {
 public:
  static inline Ref<T3DMenuPanel> instance;
  Ref<engine::Picture> EventBanner;  // its parent carries the tweens
  Maybe<Object> RaidButton;          // the banner stands beside it; it moves as others come and go

  static void ShowPanel();
  static void HidePanel();
  void setupBanner();

  void onFirstActive() override;
};
