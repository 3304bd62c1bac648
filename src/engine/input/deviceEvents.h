// Hands on what the window hears: touches, keys, typing, a new size, the way to the background and the wish
// to quit.
#pragma once

namespace engine {

class Display;

void takeDeviceEvents(Display& display);  // once before each frame
void setMultiTouch(bool enabled);         // off: while a finger is down, others count for nothing

}  // namespace engine
