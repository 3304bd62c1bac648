// The ways out of the main menu. The menu's buttons, links and the function menu all leave through here.
//
//   leaveFor({.screen = "GroupPanel", .background = "Base", .noBlackMask = true}, 1);
#pragma once

#include "core/async/payload.h"
#include "core/prelude.h"

#include <functional>
#include <string_view>
#include <vector>

struct Door {
  std::string_view screen;
  const char* background = nullptr;  // null: as it is
  bool noBlackMask = false, missionMask = false;
  std::function<void(Component& screen)> then{};  // once it is there
};

// Hides the menu and opens the screen. When there is no such screen the player stays before the menu, which
// comes back if it was hidden for this; the result is false.
bool leaveForWith(Door door, std::vector<Payload> given);
template <class... Given>
bool leaveFor(Door door, Given&&... given) {
  return leaveForWith(std::move(door), std::vector<Payload>{Payload(std::forward<Given>(given))...});
}
