/*
 * Smooths the frame time by moving a tenth of the way towards each new one, and shows it.
 */
#include "app/dev/FPSDisplay.h"

#include "engine/core/Engine.h"
#include "engine/text/format.h"
#include "engine/ui/Label.h"

COMPONENT(FPSDisplay, label)

void FPSDisplay::onStep() {
  deltaTime += (engine::Engine::get().clock.delta() - deltaTime) * 0.1f;
  // Keeps 1 / deltaTime from dividing by zero.
  if (deltaTime > 0)
    label->text = engine::formatText("{0:0,0} ms ({1:0.} fps)", deltaTime * 1000, 1 / deltaTime);
}
