/*
 * Makes a model from the first source that has it: the cache, a downloadable bundle, or a template
 * that the client ships. All three ways end in make and finish, which set the model and mark the
 * creator as ready. A failure is kept as an error code instead, and IsDone is true for either. A
 * bundle received on the way is given back once, by Terminate or on destruction.
 */
#include "robots/models/ModelCreator.h"

#include "assets/AssetBundleManager.h"
#include "assets/takeAsset.h"
#include "core/Common.h"
#include "engine/core/Engine.h"
#include "engine/text/text.h"

#include <algorithm>

COMPONENT(ModelCreator)

using Bundles = AssetBundleManager;

Ref<ModelCreator> ModelCreator::Create(Object& parent, const std::string& gID, const std::string& mID) {
  const auto creator = Object::make("ModelCreator - " + mID, &parent)->add<ModelCreator>();
  creator->Setup(gID, mID);
  return creator;
}

std::string ModelCreator::path() const {
  return (category == Bundles::ASSET_CATEGORY_ROBOT_PART ? "FBX/RobotPart/" : "FBX/Weapon/") + assetID;
}

void ModelCreator::Setup(const std::string& gID, const std::string& mID) {
  category = gID;
  assetID = mID;
  // The list is static and holds bundles, so it is emptied when the engine ends. Creators set up
  // before the first model is cached each ask for this; clearing an empty list does nothing.
  if (cacheList.empty()) singletons::atEngineEnd(&ModelCreator::ClearCache);
  const auto known = std::ranges::find_if(
      cacheList, [&](const ModelCache& model) { return model.gID == gID && model.mID == mID; });
  // A cached model is made at once, so the creator is already done when Create returns.
  if (known != cacheList.end()) return make(*known);

  const std::string link = engine::toLower(mID);
  if (Bundles::Instance()->HasAssetBundle(gID, link))
    Bundles::Instance()->RequestAsset(
        gID, link,
        [self = Ref<ModelCreator>(this)](const auto& group, const auto& name, int32_t result,
                                         const engine::BundlePtr& bundle) {
          // The creator may be gone when the bundle comes. Nobody else would then give it back, so
          // the callback does.
          if (self)
            self->OnAssetReady(result, bundle);
          else if (result == Bundles::RESULT_SUCCESS)
            Bundles::Instance()->UnloadAsset(group, name);
        },
        BundleErrorHandleMethod::RETRY_WITH_MSGBOX);
  else if (engine::Engine::get().templates.exists(path()))
    engine::Engine::get().tasks.run(makeNew(nullptr));
  else
    error = Common::ERROR_ASSET_IS_EMPTY;
}

void ModelCreator::OnAssetReady(int32_t result, const engine::BundlePtr& bundle) {
  error = Bundles::errorOf(result);
  if (error != 0) return;
  // Noted before the creation starts, so that the bundle is given back even if the template turns
  // out not to be in it.
  holdsBundle = true;
  engine::Engine::get().tasks.run(StartCreation(bundle));  // also while a hidden screen waits
}

Task ModelCreator::StartCreation(engine::BundlePtr bundle) {
  if (!bundle)
    fail(Common::ERROR_ASSET_IS_EMPTY);
  else if (!bundle->holds("templates", path()))
    fail(Common::ERROR_ASSET_TYPE_INVALID);
  else
    co_await makeNew(std::move(bundle));
}

Task ModelCreator::makeNew(engine::BundlePtr bundle) {
  const BundledTemplate model{std::move(bundle), path()};
  co_await foreseePictures(model);
  make(cacheList.emplace_back(ModelCache{category, assetID, model.path, model.bundle}));
}

// The reference may point into cacheList, whose elements can move when it grows, hence the copy.
void ModelCreator::make(const ModelCache& from) {
  const ModelCache model = from;  // a hook may load another
  finish(engine::Engine::get().templates.instantiate(model.bundle, model.path));
}

void ModelCreator::finish(Ref<Object> made) {
  go = std::move(made);
  isReady = true;
}

// Only what it was handed: a cached model took no bundle.
void ModelCreator::giveBack() {
  // The flag is cleared as it is read: Terminate is followed by onDestroyed, and the second call
  // must not unload again. The name is in lower case, as in the request.
  if (std::exchange(holdsBundle, false)) Bundles::Instance()->UnloadAsset(category, engine::toLower(assetID));
}

void ModelCreator::Terminate() {
  giveBack();
  // Otherwise onDestroyed would destroy the model under its new owner.
  go = nullptr;  // whoever took it keeps it
  object().destroy();
}

void ModelCreator::onDestroyed() {
  giveBack();
  if (go) go->destroy();
}
