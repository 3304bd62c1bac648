#include "assets/AssetBundleManager.h"

#include "core/Common.h"

COMPONENT(AssetBundleManager)

int32_t AssetBundleManager::errorOf(int32_t result) {
  switch (result) {
    case RESULT_SUCCESS:
      return Common::ERROR_NONE;
    case RESULT_ASSET_LINK_XML_NOT_LOADED:
      return Common::ERROR_ASSET_LINK_XML_NOT_LOADED;
    case RESULT_ASSET_CATEGORY_NOT_FOUND:
      return Common::ERROR_ASSET_CATEGORY_NOT_FOUND;
    case RESULT_ASSET_LINK_NOT_FOUND:
      return Common::ERROR_ASSET_LINK_NOT_FOUND;
    default:
      return Common::ERROR_NETWORK_ERROR;
  }
}

bool AssetBundleManager::HasAssetBundle(const std::string& category, const std::string& name) const {
  return links.contains({category, name});
}

std::vector<std::string> AssetBundleManager::GetLinkNames(const std::string& category) const {
  std::vector<std::string> names;
  for (const auto& [key, bundle] : links)
    if (key.first == category) names.push_back(key.second);
  return names;
}

void AssetBundleManager::RequestAsset(const std::string& category, const std::string& name,
                                      const CompleteAction& completed, BundleErrorHandleMethod) {
  const auto link = links.find({category, name});
  if (link == links.end()) return completed(category, name, RESULT_ASSET_LINK_NOT_FOUND, nullptr);
  ++used[link->first];
  completed(category, name, RESULT_SUCCESS, link->second);
}

void AssetBundleManager::UnloadAsset(const std::string& category, const std::string& name) {
  if (const auto held = used.find({category, name}); held != used.end() && --held->second == 0)
    used.erase(held);
}

int32_t AssetBundleManager::uses(const std::string& category, const std::string& name) const {
  const auto held = used.find({category, name});
  return held == used.end() ? 0 : held->second;
}
