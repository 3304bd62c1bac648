// Places an object of the interface over a point of the battle, as the main camera sees it. What lies behind
// the camera is out of sight.
#pragma once

#include "core/prelude.h"
#include "engine/math/vector.h"

void putOverMap(Object& moving, engine::Vec3 point);

// What stands over units keeps its size from the camera's usual level on inward, and shrinks beyond it.
float scaleOverMap();
