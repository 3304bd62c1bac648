// The control bar: the player's four teams, and the buttons for the camera, the chat and the way out.
#pragma once

#include "core/async/OnePerScene.h"

class BFControlPanel : public OnePerScene<BFControlPanel> {
 public:
  static inline Event<int32_t> teamSelectedEvent;  // slot, or -1 when none is selected any more

  void Init(bool preview);
  void CancelTeamControl();  // no team is selected
  void ShowControlOption();
  void HideControlOption();  // while a stronghold's panel is open
};
