// What the two calendars of prizes share: each has the home scene for itself, and what the player gets is
// stamped while he looks.
#pragma once

#include "core/prelude.h"

class ButtonGiftItem;

namespace prizes {

void hideHome();  // the status bar and the menu
void showHome();

void stamp(const Ref<ButtonGiftItem>& prize);  // it is his now

}  // namespace prizes
