/*
 * Gets one picture into a shared cache under its key. Process first tries what is at hand: the
 * cache itself, the AssetBundleCacher, then the client's own files. If that yields nothing it asks
 * for the bundle, whose picture StartPrepare puts into the same cache through AddCache.
 */
#include "battle/preparation/ImagePreparation.h"

#include "assets/AssetBundleCacher.h"
#include "engine/ui/Atlas.h"

// The fallback key reads assetID, the base's member, which is filled by then; asset has already
// been moved from.
ImagePreparation::ImagePreparation(std::string group, std::string asset, Cache& caches,
                                   std::string placeholder, std::string key)
    : AssetPreparation(std::move(group), std::move(asset)),
      cacheList(caches),
      placeholder(std::move(placeholder)),
      key(key.empty() ? assetID : std::move(key)) {}

void ImagePreparation::Process(OnCompleted callback) {
  AssetPreparation::Process(std::move(callback));
  UpdateCacheList();
  if (cacheList.contains(key))
    OnPrepared();
  else
    RequestBundle(assetID);
}

std::optional<engine::Foreseen> ImagePreparation::shipped() const {
  if (AssetBundleManager::Instance()->HasAssetBundle(groupID, assetID)) return std::nullopt;
  return engine::Foreseen{"pictures", "Textures/" + groupID + "/" + assetID};
}

void ImagePreparation::UpdateCacheList() {
  if (cacheList.contains(key)) return;
  if (auto held = AssetBundleCacher::Instance()->GetResouce<engine::TexturePtr>(groupID, assetID))
    return AddCache(std::move(held));  // a screen has shown it
  const auto own = shipped();
  if (!own) return;
  engine::TexturePtr picture = engine::loadPicture(own->path);
  // Reached only without a bundle; the placeholder is then kept under the picture's own key, where
  // later steps find it.
  if (!picture && !placeholder.empty()) picture = engine::loadPicture("Textures/UnknownIcon/" + placeholder);
  AddCache(std::move(picture));
}

// The first picture for a key stays; a null one is not kept, so the key remains open.
void ImagePreparation::AddCache(engine::TexturePtr t) {
  if (t && !cacheList.contains(key)) cacheList.set(key, std::move(t));
}

Task ImagePreparation::StartPrepare(engine::BundlePtr bundle) {
  take<engine::TexturePtr>(std::move(bundle),
                           [this](engine::TexturePtr picture) { AddCache(std::move(picture)); });
  co_return;
}
