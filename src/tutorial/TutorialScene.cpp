/*
 * Calls `HideLoading` with zero the first time the scene becomes active.
 */
#include "tutorial/TutorialScene.h"

#include "ui/panels/ScreenManager.h"

COMPONENT(TutorialScene)

void TutorialScene::onFirstActive() { ScreenManager::instance()->HideLoading(0); }
