/*
 * Starts the menu music, waits a frame, then takes the loading screen away.
 */
#include "home/HomeMain.h"

#include "app/ScreenManager.h"
#include "assets/SoundManager.h"

COMPONENT(HomeMain)

Task HomeMain::begin() {
  SoundManager::PlayBGMFadeIn(SoundDefine::BGM_MAIN_MENU);
  co_await engine::nextFrame();
  ScreenManager::instance()->HideLoading(0);
}
