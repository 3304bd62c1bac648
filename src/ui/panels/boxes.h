// What boxes have in common.
#pragma once

#include "core/prelude.h"

#include <initializer_list>

namespace engine {
class Button;
}

// Whether these buttons take touches. Those of a box that closes do not, so that a second tap does nothing.
void setTouchable(std::initializer_list<Ref<engine::Button>> buttons, bool touchable);

void closeAnnouncement();  // gives way to a box
