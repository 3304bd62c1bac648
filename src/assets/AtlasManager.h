// The atlases of screens, which come in bundles. Widgets name light ones that the client ships; these forward
// every look-up to what was loaded.
//
// With each change of scene, what the next scene needs is loaded behind a cover. One that the server does not
// offer, or that cannot be had, leaves its screens with what the client ships.
#pragma once

#include "core/async/LinkCallBack.h"
#include "core/async/Singleton.h"
#include "engine/ui/Atlas.h"

#include <map>
#include <string>
#include <vector>

class AtlasManager : public Singleton<AtlasManager> {
 public:
  using Names = std::vector<std::string>;

  static inline bool SynAtlas = true;                      // false: nothing is loaded
  static const std::map<int32_t, Names> SceneNeedUIAtlas;  // by GameManager::Scenes
  static const Names TitleNeedAtlas;

  void SceneChangeAtlasDo(int32_t nextScene);  // a GameManager::Scenes, before it is loaded
  void ClearAtlassCache();

  // Fires when all are there. With `prepareOnly` they only come to the device.
  LCB PrepareAtlass(const Names& atlass, bool prepareOnly);
  LCB singlePrepareAtlas(const std::string& atlasStr, bool prepareOnly);
  // Fires with the atlas that forwards now.
  LCB linkAtlas(const std::string& bundleName, engine::AtlasPtr newalt, bool prepareOnly);

  LCB PrepareTitleNeedAtlas();
  LCB ExecuteAfterTitleNeedAtlasSuccess();  // fires once the title's are there
  LCB PrepareOpenningNeedAtlas() { return PrepareAtlass({}, true); }
  LCB PrepareTUTBeforeHomeSceneNeedAtlas() { return PrepareAtlass({}, true); }

  // Given by the tutorial: whether it still has steps.
  static inline bool (*isInTutorial)() = nullptr;

 private:
  void prepareBehindCover(const Names& atlass, int32_t layer);

  std::vector<engine::AtlasPtr> usingAtlas;  // that forward for this scene
  Shared<GroupedLinkCallbackTrigger> onTitleNeedAtlasSuccess = Shared<GroupedLinkCallbackTrigger>::make();
};
