/*
 * Gets one sound ready in a cache that it is handed by its maker. Process first tries what the
 * client ships, unless a bundle is listed for the sound; what is still not cached is requested as
 * a bundle, and StartPrepare takes the clip out of that. Success ends in OnPrepared, a missing
 * bundle or clip in HandleError.
 */
#include "assets/AudioPreparation.h"

#include "assets/AssetBundleManager.h"
#include "core/Common.h"
#include "engine/core/Engine.h"
#include "engine/text/text.h"

AudioPreparation::AudioPreparation(std::string group, std::string asset, Cache& caches, std::string folder)
    : AssetPreparation(std::move(group), std::move(asset)),
      cacheList(caches),
      path(std::move(folder) + assetID) {}

void AudioPreparation::Process(OnCompleted callback) {
  AssetPreparation::Process(std::move(callback));
  UpdateCacheList();
  if (cacheList.contains(assetID))
    OnPrepared();
  else
    RequestBundle(engine::toLower(assetID));
}

// A listed bundle goes before the shipped clip, which would otherwise be cached here and keep the
// bundle from being requested.
void AudioPreparation::UpdateCacheList() {
  if (cacheList.contains(assetID) ||
      AssetBundleManager::Instance()->HasAssetBundle(groupID, engine::toLower(assetID)))
    return;
  if (auto clip = engine::AudioClip::load(path)) cacheList.set(assetID, std::move(clip));
}

Task AudioPreparation::StartPrepare(engine::BundlePtr bundle) {
  if (!bundle) co_return HandleError(Common::ERROR_ASSET_IS_EMPTY);
  const engine::Resources::InHand hand(bundle);
  auto clip = engine::AudioClip::load(path);
  if (!clip) co_return HandleError(Common::ERROR_ASSET_TYPE_INVALID);
  if (!cacheList.contains(assetID)) cacheList.set(assetID, std::move(clip));
  OnPrepared();
}
