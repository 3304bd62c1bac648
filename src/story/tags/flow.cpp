/*
 * Handles pauses, page ends, text speed, default groups and the ways out to other scenes or web
 * pages. A tag here either calls nextOrder to go on by itself, or sets flags in StatusManager that
 * decide whether something else may lead on. Whoever adds a tag must choose one of these, or the
 * story stands still.
 */
#include "core/Debug.h"
#include "engine/core/Engine.h"
#include "engine/system/device.h"
#include "story/NovelManager.h"
#include "story/scene/SceneInit.h"
#include "story/script/StatusManager.h"
#include "story/tags/operations.h"
#include "ui/scenes/sceneNames.h"

namespace Novel::operations {

void stop(NovelManager& novel, AbstractComponent&) {
  StatusManager::enableNextOrder = StatusManager::enableClickOrder = false;
  novel.stop();
}

// Allows the next step without taking it. Other tags end with this call when they should not run
// on by themselves.
void awaitTap(NovelManager&, AbstractComponent&) { StatusManager::enableNextOrder = true; }

void endPage(NovelManager& novel, AbstractComponent&) {
  StatusManager::enableNextOrder = true;
  novel.scene->clearCurrentMessage();
}

void breakLine(NovelManager& novel, AbstractComponent&) { novel.scene->startShowMessage("\n"); }

void wait(NovelManager& novel, AbstractComponent& tag) {
  // The flags go off before the scene starts to wait; set afterwards, they would overwrite
  // whatever the scene sets.
  StatusManager::enableEventClick = StatusManager::enableClickOrder = StatusManager::enableNextOrder = false;
  novel.scene->wait(tag.number("time"));
}

void delay(NovelManager& novel, AbstractComponent& tag) {
  novel.scene->messageSpeed = tag.number("speed");
  novel.nextOrder();
}

void none(NovelManager& novel, AbstractComponent& tag) {
  Debug::Log("none component start");
  Debug::Log(tag.tag.original);
  awaitTap(novel, tag);
}

void openScene(NovelManager&, AbstractComponent& tag) {
  const GameManager::Scenes known = sceneNamed(tag["file"]);
  // Scenes the game knows are changed through GameManager; any other name goes to the engine's
  // loader as written.
  if (known == GameManager::Scenes::None)
    engine::Engine::get().scenes.load(tag["file"]);
  else
    GameManager::ChangeScene(known);
}

void setGroup(NovelManager& novel, AbstractComponent& tag) {
  // Stays the default until resetGroup clears it or another group is set.
  StatusManager::TagDefaultVal = tag["tag"];
  novel.nextOrder();
}

void resetGroup(NovelManager& novel, AbstractComponent&) {
  StatusManager::TagDefaultVal.clear();
  novel.nextOrder();
}

// Only taps lead on from there: a script that goes round by itself would open pages without end.
void openAddress(NovelManager& novel, AbstractComponent& tag) {
  novel.scene->stopAuto();
  engine::openAddress(tag["url"]);
  awaitTap(novel, tag);
}

}  // namespace Novel::operations
