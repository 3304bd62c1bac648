/*
 * Waits in real time, then loads the common scene directly through the engine, without
 * GameManager.
 */
#include "ui/scenes/DelayChangeScene.h"

#include "engine/core/Engine.h"

COMPONENT(DelayChangeScene, delayLoad)

Task DelayChangeScene::showThenGoOn() {
  co_await engine::realSeconds(delayLoad);
  engine::Engine::get().scenes.load("CommonScene");
}
