/*
 * A press stops skipping and closes the message window at once, unless inUiClick was set, which
 * the press then merely clears.
 */
#include "story/scene/CloseButton.h"

#include "story/NovelManager.h"
#include "story/scene/SceneInit.h"
#include "story/script/StatusManager.h"

using Novel::CloseButton;

COMPONENT(CloseButton)

void CloseButton::onPress(bool down) {
  if (!down || std::exchange(StatusManager::inUiClick, false)) return;
  const Ref<SceneInit> scene = NovelManager::instance().scene;
  scene->stopSkip();
  scene->closeWindow(0);
}
