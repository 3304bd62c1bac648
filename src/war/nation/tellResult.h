// Tells the player how the server answered an action of the nation war: success in a box, anything else in a
// message. `keys` are the texts by result code; a code without one says nothing.
#pragma once

#include <cstdint>
#include <span>

void tellResult(int32_t code, std::span<const char* const> keys);
