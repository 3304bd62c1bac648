// The client's one door to the bundles that it downloads: maps, models, pictures, sounds, tables.
//
// It keeps the list that names, for each category, every bundle with its address and version. Who asks for a
// bundle gets it as soon as it is there: at once when it is loaded, else from the version cache or from the
// net, one after the other. Whoever was handed one gives it back with `UnloadAsset`. A download that fails
// asks the player, and is tried again at his press.
#pragma once

#include "assets/ResourceLink.h"
#include "core/async/LinkCallBack.h"
#include "core/async/Registered.h"
#include "engine/bundles/Bundle.h"
#include "engine/core/OrderedMap.h"
#include "engine/http/Http.h"

#include <deque>
#include <functional>
#include <set>
#include <string>
#include <unordered_map>
#include <vector>

struct AssetLinkData;

// What happens when a bundle cannot be had.
enum class BundleErrorHandleMethod : int32_t {
  RETRY_WITH_MSGBOX,     // the player is asked, then the list is fetched anew
  RETRY_WITH_NO_MSGBOX,  // the list is fetched anew
  NO_RETRY
};

class AssetBundleManager : public Registered<AssetBundleManager> {
 public:
  static constexpr const char* ASSET_CATEGORY_MAP = "map";
  static constexpr const char* ASSET_CATEGORY_WEAPON = "weapon";
  static constexpr const char* ASSET_CATEGORY_ROBOT_PART = "robotpart";
  static constexpr const char* ASSET_CATEGORY_PILOT_ICON = "piloticon";
  static constexpr const char* ASSET_CATEGORY_PILOT_IMAGE = "pilotimage";
  static constexpr const char* ASSET_CATEGORY_AUDIO_BGM = "BGM";
  static constexpr const char* ASSET_CATEGORY_AUDIO_SE = "SE";
  static constexpr const char* ASSET_CATEGORY_AUDIO_CV = "audiocv";
  static constexpr const char* ASSET_CATEGORY_ROBOT_ANIM = "robotanim";
  static constexpr const char* ASSET_CATEGORY_BATTLE_EFFECT = "battleeffect";
  static constexpr const char* ASSET_CATEGORY_ROBOT_ICON = "roboticon";
  static constexpr const char* ASSET_CATEGORY_ITEM_ICON = "itemicon";
  static constexpr const char* ASSET_CATEGORY_WEAPON_ICON = "weaponicon";
  static constexpr const char* ASSET_CATEGORY_ROBOT_PART_ICON = "robotparticon";
  static constexpr const char* ASSET_CATEGORY_SKILL_STATUS_ICON = "skillstatusicon";
  static constexpr const char* ASSET_CATEGORT_BATTLEFIELD = "battlefield";
  static constexpr const char* ASSET_CATEGORT_CSV = "csv";  // see AssetBundleLocalize
  static constexpr const char* ASSET_CATEGORT_AVGBG = "AVGBG";
  static constexpr const char* ASSET_CATEGORT_MISSION_ICON = "MissionIcon";
  static constexpr const char* ASSET_CATEGORT_ADJUTANT = "Adjutant";
  static constexpr const char* ASSET_CATEGORT_MISSION_BG = "MissionBG";
  static constexpr const char* ASSET_CATEGORT_ATLAS_BG = "Atlas";  // likewise

  static constexpr int32_t RESULT_SUCCESS = 0;
  static constexpr int32_t RESULT_ASSET_LINK_XML_NOT_LOADED = 1;
  static constexpr int32_t RESULT_ASSET_CATEGORY_NOT_FOUND = 2;
  static constexpr int32_t RESULT_ASSET_LINK_NOT_FOUND = 3;
  static constexpr int32_t RESULT_NETWORK_ERROR = 4;
  static int32_t errorOf(int32_t result);  // as an error of Common

  static const Ref<AssetBundleManager>& Instance() { return obtain(); }

  // The list. The gateway gives its version and address; a saved one that is as new is used as it is.
  void VerifyAssetLink(const std::string& version, const std::string& url);
  void Initialize();  // reads the saved list, or fetches it
  void Refresh();     // fetches it in any case
  bool IsReady() const { return _ready; }
  LCB ExecuteAfterLinkRequestSuccess();  // fires once a list is ready
  static inline Event<int64_t> linkRequestedEvent;

  Ptr<ResourceLink> GetAllLinks() const { return _allLinks; }  // null before the first list
  const std::vector<ResourceLink::Link>& GetLinks(const std::string& category) const;
  bool HasAssetBundle(const std::string& category, const std::string& name) const;
  bool CheckAssetExist(const std::string& category, const std::string& name) const;  // on the device already

  // Each request is answered once, perhaps within the call. With `singleThread_CacheOnly`, one that the
  // device has already need not wait for the others; with `DownloadOnly` it only comes to the device.
  using CompleteAction = std::function<void(const std::string& category, const std::string& assetID,
                                            int32_t result, engine::BundlePtr bundle)>;
  void RequestAsset(const std::string& category, const std::string& name, CompleteAction completeAction,
                    BundleErrorHandleMethod errorHandleType, bool singleThread_CacheOnly = false,
                    bool DownloadOnly = false);
  void UnloadAsset(const std::string& category, const std::string& name);
  void UnloadAllAsset() { _loadedAssets.clear(); }                           // all are given back
  int32_t uses(const std::string& category, const std::string& name) const;  // not given back yet

  void reDownload();  // the player has answered, or never will

  static constexpr float ASSETBUNDLE_DL_TIMEOUT = 30;  // seconds in which nothing comes

  void onStep() override;

 private:
  struct LoadedAsset {
    int32_t version = 0;
    engine::BundlePtr asset;
    int32_t refCount = 0;
  };
  struct RequestData {
    struct Waiter {
      CompleteAction action;
      bool DownloadOnly;
    };
    std::string assetKey, category, name;
    std::vector<Waiter> waiters;

    bool isDownloadOnly() const;
  };

  void onRegistered() override;

  Task RequestLinks(std::string url, std::string version);
  void takeLinks(Ptr<ResourceLink> links);
  const ResourceLink::Link* find(const std::string& category, const std::string& name) const;
  const LoadedAsset* loaded(const std::string& assetKey, int32_t version) const;  // or a newer one

  Task StartDownload();
  Task follow(engine::TransferHandle transfer);
  bool serveHead();
  void finishHead(int32_t result, int32_t version = 0, const engine::BundlePtr& bundle = nullptr);
  void complete(const RequestData& request, int32_t result, int32_t version, const engine::BundlePtr& bundle);
  void ask(const std::string& error);

  // The list.
  Ptr<ResourceLink> _allLinks;
  Ptr<AssetLinkData> _linkData;  // as it is saved
  std::string linkUrl;           // where to fetch it; empty while the saved one will do
  std::string gatewayUrl, gatewayVersion;
  Shared<GroupedLinkCallbackTrigger> linked = Shared<GroupedLinkCallbackTrigger>::make();
  engine::Running fetching;
  bool _ready = false;

  // The bundles. A key is "category_name".
  std::unordered_map<std::string, LoadedAsset> _loadedAssets;
  engine::OrderedMap<std::string, RequestData> _tasks;  // asked for since the last run began
  std::deque<RequestData> _downloads;                   // of this run; the first one stays until it is done
  std::set<std::string> _corruptedFile;                 // addresses whose last download stopped half-way
  int32_t DownloadedCntFromLastUpdate = 0;              // by this run
  bool _isDownloading = false;                          // also while the player is asked
  bool isAsking = false;
};
