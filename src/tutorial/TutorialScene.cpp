#include "tutorial/TutorialScene.h"

#include "app/ScreenManager.h"

COMPONENT(TutorialScene)

void TutorialScene::onFirstActive() { ScreenManager::instance()->HideLoading(0); }
