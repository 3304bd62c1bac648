// Lends the quest hub's last pages to another screen: there its player chooses a helper and a team for a
// fight that is no quest.
//
//   borrowSortie(*object().parent(), {.hide = &HidePanel, .show = &ShowPanel,
//                                     .confirmed = [](int32_t team, int64_t helper) { ... }});
#pragma once

#include "core/prelude.h"

#include <functional>

class GoATKPart;
struct EventBossDS;

struct SortieLoan {
  Ptr<EventBossDS> boss{};                                        // some let fewer robots take part
  bool helperPage = true;                                         // false: it begins on the page of the team
  std::function<void(GoATKPart& page)> arrange{};                 // before it opens; may be left out
  std::function<void()> hide{}, show{};                           // the borrower's own screens
  std::function<void()> leave{};                                  // closes them, for the team screen
  std::function<void(int32_t team, int64_t helper)> confirmed{};  // once they are back; helper 0 is nobody
};
void borrowSortie(Object& host, SortieLoan loan);
void leaveScreens(std::initializer_list<const char*> names);  // for `leave`: nothing follows them
