// Materials that all share who look alike, so that what stands still goes out in one draw call.
#pragma once

#include "engine/view/SurfaceView.h"

// The view looks as before, with another texture; without one it stays as it is.
void show(engine::SurfaceView& view, const engine::TexturePtr& texture);
