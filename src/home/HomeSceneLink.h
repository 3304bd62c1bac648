// Leads from anywhere in the home scene to its screens, and to the pages outside.
#pragma once

#include <functional>

class HomeSceneLink {
 public:
  using Action = std::function<void()>;

  // Asks the player to rate the game if that is due. `HidePanelAction` makes room for it.
  static void CheckNeedRatingPopUp(const std::function<void(Action prompt)>& /*HidePanelAction*/) {}
};
