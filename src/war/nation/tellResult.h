// Tells the player how the server answered an action of the nation war: success in a box, anything else in a
// message. `keys` are the texts by result code; a code without one says nothing, and the answer is false.
#pragma once

#include <cstdint>
#include <span>

bool tellResult(int32_t code, std::span<const char* const> keys);
