#include "story/scene/avgloadScene.h"

#include "app/GameMain.h"
#include "core/Common.h"
#include "data/store/DataManager.h"
#include "story/NovelManager.h"

COMPONENT(avgloadScene)

void avgloadScene::onCreated() {
  Common::serverID = 1;
  NovelManager::nextStory = "8001012";
  GameMain::prepareAssetLCB()->SafeSetCB(this, [] { DataManager::instance()->LoadStuffData(); });
}
