// Irregularity that is the same every time: for ground, rocks and clouds that nobody draws by hand.
#pragma once

#include "engine/math/vector.h"

namespace engine {

float chance(int x, int y);                       // from 0 up to 1, another one for each pair
float noise(Vec2 at);                             // the same without steps
float smoothStep(float from, float to, float x);  // 0 up to `from`, 1 from `to` on

}  // namespace engine
