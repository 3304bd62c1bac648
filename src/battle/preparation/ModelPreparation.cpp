/*
 * Gives each step its own clone of a shared template. Process takes the template from the cache
 * or, where no bundle exists, makes one from the client's own; else it requests the bundle, and
 * StartPrepare fills the cache. Either way makeOne sets go before OnPrepared, on which subclasses
 * rely.
 */
#include "battle/preparation/ModelPreparation.h"

#include "assets/AssetBundleManager.h"
#include "core/Common.h"
#include "engine/core/Engine.h"
#include "engine/text/text.h"

ModelPreparation::ModelPreparation(std::string group, std::string asset, Cache& caches)
    : AssetPreparation(std::move(group), std::move(asset)),
      cacheList(caches),
      cacheKey(groupID + "_" + assetID) {}

void ModelPreparation::Process(OnCompleted callback) {
  AssetPreparation::Process(std::move(callback));
  UpdateCacheList();
  if (!cacheList.contains(cacheKey)) return RequestBundle(engine::toLower(assetID));
  makeOne();
  OnPrepared();
}

bool ModelPreparation::hasBundle() const {
  return AssetBundleManager::Instance()->HasAssetBundle(groupID, engine::toLower(assetID));
}

std::optional<engine::Foreseen> ModelPreparation::shipped() const {
  if (hasBundle()) return std::nullopt;
  return engine::Foreseen{"templates", GetResourcePath() + assetID};
}

void ModelPreparation::UpdateCacheList() {
  if (cacheList.contains(cacheKey) || hasBundle()) return;
  auto& templates = engine::Engine::get().templates;
  const std::string path = GetResourcePath() + assetID;
  // A missing template gives an empty object named by the id, so without a bundle there is still
  // an entry and Process need not request one.
  keep(templates.exists(path) ? templates.instantiate(path) : Object::make(assetID));
}

Task ModelPreparation::StartPrepare(engine::BundlePtr bundle) {
  if (!bundle) co_return HandleError(Common::ERROR_ASSET_IS_EMPTY);
  const BundledTemplate model{std::move(bundle), GetResourcePath() + assetID};
  if (!model.bundle->holds("templates", model.path)) co_return HandleError(Common::ERROR_ASSET_TYPE_INVALID);
  if (!cacheList.contains(cacheKey)) co_await foreseePictures(model);
  // Asked again, since another step for the same model may have filled the cache during the wait.
  if (!cacheList.contains(cacheKey)) keep(model.instantiate());
  makeOne();
  OnPrepared();
}

void ModelPreparation::keep(Ref<Object> made) {
  made->setActive(false);
  cacheList.set(cacheKey, std::move(made));
}

void ModelPreparation::makeOne() {
  go = cacheList.at(cacheKey)->clone();
  go->setActive(true);
}
