// What stands about in a landscape.
#pragma once

#include "engine/shapes/Shape.h"

namespace engine {

Vec3 vary(Vec3 color, float by, float much = 0.2f);  // lighter or darker, by a number from 0 to 1

void addRock(Shape& to, Vec3 at, float size, int seed, uint32_t color = 0x868C9A);
void addPine(Shape& to, Vec3 at, float size, int seed, bool hasSnow = true);

}  // namespace engine
