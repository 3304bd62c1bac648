// The bundles of pictures, models and sounds that the server offers, by category and name.
//
// Whoever is given a bundle hands it back when it has taken out what it needs. So far nothing is downloaded:
// what can be had is what stands in `links`.
#pragma once

#include "core/async/Singleton.h"
#include "engine/bundles/Bundle.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

// What happens when a bundle cannot be had.
enum class BundleErrorHandleMethod : int32_t { RETRY_WITH_MSGBOX, RETRY_WITH_NO_MSGBOX, NO_RETRY };

class AssetBundleManager : public Singleton<AssetBundleManager> {
 public:
  static constexpr const char* ASSET_CATEGORY_ROBOT_PART = "robotpart";
  static constexpr const char* ASSET_CATEGORY_WEAPON = "weapon";
  static constexpr const char* ASSET_CATEGORY_ROBOT_ANIM = "robotanim";
  static constexpr const char* ASSET_CATEGORY_ROBOT_ICON = "roboticon";
  static constexpr const char* ASSET_CATEGORY_PILOT_ICON = "piloticon";
  static constexpr const char* ASSET_CATEGORY_PILOT_IMAGE = "pilotimage";
  static constexpr const char* ASSET_CATEGORY_AUDIO_CV = "audiocv";

  static constexpr int32_t RESULT_SUCCESS = 0;
  static constexpr int32_t RESULT_ASSET_LINK_XML_NOT_LOADED = 1;
  static constexpr int32_t RESULT_ASSET_CATEGORY_NOT_FOUND = 2;
  static constexpr int32_t RESULT_ASSET_LINK_NOT_FOUND = 3;
  static constexpr int32_t RESULT_NETWORK_ERROR = 4;
  static int32_t errorOf(int32_t result);  // as an error of Common

  using CompleteAction = std::function<void(const std::string& category, const std::string& assetID,
                                            int32_t result, engine::BundlePtr bundle)>;

  bool HasAssetBundle(const std::string& category, const std::string& name) const;
  std::vector<std::string> GetLinkNames(const std::string& category) const;
  void RequestAsset(const std::string& category, const std::string& name, const CompleteAction& completed,
                    BundleErrorHandleMethod onError);
  void UnloadAsset(const std::string& category, const std::string& name);
  void UnloadAllAsset() { used.clear(); }  // all are handed back

  using Key = std::pair<std::string, std::string>;  // category and name
  std::map<Key, engine::BundlePtr> links;
  int32_t uses(const std::string& category, const std::string& name) const;  // not handed back yet

 private:
  std::map<Key, int32_t> used;
};
