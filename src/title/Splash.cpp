/*
 * Waits for the set seconds, then loads the next scene.
 */
#include "title/Splash.h"

#include "engine/core/Engine.h"

COMPONENT(Splash, seconds, nextScene)

Task Splash::showThenGoOn() {
  co_await engine::realSeconds(seconds);
  engine::Engine::get().scenes.load(nextScene);
}
