/*
 * Starts the main menu's music, then lifts the loading cover one frame later.
 */
#include "menu/HomeMain.h"

#include "assets/SoundManager.h"
#include "ui/panels/ScreenManager.h"

COMPONENT(HomeMain)

Task HomeMain::begin() {
  SoundManager::PlayBGMFadeIn(SoundDefine::BGM_MAIN_MENU);
  co_await engine::nextFrame();
  ScreenManager::instance()->HideLoading(0);
}
