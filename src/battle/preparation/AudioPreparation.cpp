/*
 * Finds a sound in the shared cache, among clips already loaded or, if no bundle has it, in the
 * client's folder, and requests a bundle only when all of these fail.
 */
#include "battle/preparation/AudioPreparation.h"

#include "assets/AssetBundleManager.h"
#include "engine/text/text.h"

AudioPreparation::AudioPreparation(std::string group, std::string asset, Cache& caches, std::string folder)
    : AssetPreparation(std::move(group), std::move(asset)), cacheList(caches), folder(std::move(folder)) {}

void AudioPreparation::Process(OnCompleted callback) {
  AssetPreparation::Process(std::move(callback));
  UpdateCacheList();
  if (cacheList.contains(assetID))
    OnPrepared();
  else
    RequestBundle(engine::toLower(assetID));
}

void AudioPreparation::UpdateCacheList() {
  if (cacheList.contains(assetID)) return;
  keep(loaded());
  if (!cacheList.contains(assetID) && !AssetBundleManager::Instance()->HasAssetBundle(groupID, assetID))
    keep(engine::AudioClip::load(folder + assetID));
}

void AudioPreparation::keep(Clip clip) {
  if (clip && !cacheList.contains(assetID)) cacheList.set(assetID, std::move(clip));
}

Task AudioPreparation::StartPrepare(engine::BundlePtr bundle) {
  // Capturing this is enough here, because take holds the step by a shared pointer while it calls
  // keep.
  take<Clip>(std::move(bundle), [this](Clip clip) { keep(std::move(clip)); });
  co_return;
}
