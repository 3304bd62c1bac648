/*
 * Sets a fixed server and first story, then initializes the asset bundles and hangs the loading of
 * the stuff data on their link request as a callback.
 */
#include "story/scene/avgloadScene.h"

#include "assets/AssetBundleManager.h"
#include "core/Common.h"
#include "data/store/DataManager.h"
#include "story/NovelManager.h"

COMPONENT(avgloadScene)

void avgloadScene::onCreated() {
  Common::serverID = 1;
  NovelManager::nextStory = "8001012";
  const auto& bundles = AssetBundleManager::Instance();
  bundles->Initialize();
  bundles->ExecuteAfterLinkRequestSuccess()->SafeSetCB(this,
                                                       [] { DataManager::instance()->LoadStuffData(); });
}
