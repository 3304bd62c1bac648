/*
 * Loads a scene beside the running ones and finds its root object. Process notes whether a bundle
 * exists and requests it, or goes on with null for the client's own scene. StartPrepare loads
 * through addScene, looks up the root by name, waits for isReady and calls OnPrepared, or refuse
 * if there is no root.
 */
#include "battle/preparation/ScenePreparation.h"

#include "assets/AssetBundleManager.h"
#include "core/Common.h"
#include "engine/core/Engine.h"
#include "engine/core/rehearsal.h"
#include "engine/text/text.h"
#include "engine/ui/foresee.h"

using engine::Engine;

ScenePreparation::ScenePreparation(std::string groupID, std::string assetID, std::string rootName)
    : AssetPreparation(std::move(groupID), std::move(assetID)), rootName(std::move(rootName)) {}

void ScenePreparation::Process(OnCompleted callback) {
  AssetPreparation::Process(std::move(callback));
  loadFromBundle = AssetBundleManager::Instance()->HasAssetBundle(groupID, assetID);
  if (loadFromBundle)
    RequestBundle(engine::toLower(assetID));
  else
    OnAssetReady(AssetBundleManager::RESULT_SUCCESS, nullptr);
}

namespace {

// What a scene names is looked for in its bundle, too.
struct OpenBundle {
  // Opened here and closed in the destructor, so the bundle stays open across the waits in
  // addScene; a copy would close it twice.
  explicit OpenBundle(engine::BundlePtr opened) : bundle(std::move(opened)) {
    if (bundle) Engine::get().resources.open(bundle);
  }
  OpenBundle(const OpenBundle&) = delete;
  ~OpenBundle() {
    if (bundle) Engine::get().resources.close(bundle);
  }
  const engine::BundlePtr bundle;
};

}  // namespace

// Both arguments are taken by value, since the coroutine may outlive the caller's temporaries once
// it is suspended.
Task ScenePreparation::addScene(std::string name, engine::BundlePtr bundle) {
  const OpenBundle open(std::move(bundle));
  engine::foresee("scenes", name);
  co_await engine::until(&engine::isForeseen);
  const auto load = Engine::get().scenes.load(name, engine::Scenes::Mode::added);
  while (!load.done()) co_await engine::endOfFrame();
}

Task ScenePreparation::StartPrepare(engine::BundlePtr bundle) {
  // A null bundle is an error only if one was requested.
  if (loadFromBundle && !bundle) co_return HandleError(Common::ERROR_ASSET_IS_EMPTY);
  co_await addScene(assetID, std::move(bundle));
  go = Engine::get().world.find(rootName);
  // isReady is asked even when go is null, so an override must allow for that.
  if (!engine::isRehearsal)
    while (!isReady()) co_await engine::nextFrame();
  go ? OnPrepared() : refuse();
}

void ScenePreparation::refuse() {
  Engine::get().scenes.unload(assetID);  // or each new attempt would leave one more
  HandleError(Common::ERROR_ASSET_FORMAT_INVALID);
}
