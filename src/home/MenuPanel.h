// The main menu of the home scene.
#pragma once

#include "core/prelude.h"

#include <functional>

class MenuPanel : public Component {
 public:
  static inline bool AnnoucementShown = false;  // since the login
  static inline bool PassThoughOnly = false;    // the next time it is shown it skips what greets the player
  // Asked when it is to be shown, once. True: something else is shown in its place.
  static inline std::function<bool()> PreShowPanelHook;

  static void HidePanel(const std::function<void()>& finishCB) {
    finishCB();
  }  // at once when it is not shown
};
