// The banner of the raids over the home scene, there while one runs. It stands beside their button, and a tap
// on it counts as one on the button.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Picture.h"

class T3DMenuPanel : public Component {
 public:
  static inline Ref<T3DMenuPanel> instance;
  Ref<engine::Picture> EventBanner;  // its parent carries the tweens
  Maybe<Object> RaidButton;          // it moves as others come and go, and as the menu slides in

  static void ShowPanel();
  static void HidePanel();
  void setupBanner();

  void onFirstActive() override;
  void onLateStep() override { followButton(); }

 private:
  void followButton();
};
