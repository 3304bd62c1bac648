#include "home/HomeMain.h"

#include "app/ScreenManager.h"
#include "app/assetSteps.h"

COMPONENT(HomeMain)

Task HomeMain::begin() {
  assetSteps::PlayBGM("B04");
  co_await engine::nextFrame();
  ScreenManager::instance()->HideLoading(0);
}
