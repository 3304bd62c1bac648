// What boxes have in common.
#pragma once

#include "core/prelude.h"

#include <initializer_list>
#include <string>

namespace engine {
class Button;
class Label;
}  // namespace engine

// Whether these buttons take touches. Those of a box that closes do not, so that a second tap does nothing.
void setTouchable(std::initializer_list<Ref<engine::Button>> buttons, bool touchable);

// A box grows with its text. A long one, as servers may send, gets smaller letters instead, or it would push
// the buttons off the screen.
void showText(engine::Label& label, const std::string& text);

// What a player has written, for a text that quotes it. Colour codes go, or it could colour or hide the rest.
std::string quoted(std::string words);

void closeAnnouncement();  // gives way to a box
