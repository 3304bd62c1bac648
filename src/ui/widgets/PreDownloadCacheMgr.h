// Fetches all pictures or sounds that a screen is about to need, and then calls back once.
//
// What is fetched lies in the ordinary caches afterwards. Ids of nothing ("0" or empty) and of unknown rows
// count as done. Pictures, music and voices that cannot be had ask the player; effects are left out.
#pragma once

#include "assets/AssetBundleManager.h"
#include "core/async/LinkCallBack.h"
#include "core/async/Singleton.h"
#include "core/containers/Pair.h"

#include <functional>
#include <string>
#include <vector>

class waitGroupObj;
namespace engine {
class Picture;
}

class PreDownloadCacheMgr : public Singleton<PreDownloadCacheMgr> {
 public:
  using Action = std::function<void()>;
  using IDs = std::vector<std::string>;
  using Entries = std::vector<Pair<int32_t, int64_t>>;  // the kind of a reward, and the id of its row

  static void PreCachePilot(const std::vector<int64_t>& pilotIDs, Action onFinishCB,
                            const std::string& tag = "");
  static void PreCacheVoice(const IDs& voiceIDs, Action onFinishCB);
  static void PreCacheBGM(const IDs& bgmIDs, Action onFinishCB);  // shows the download bar, as the next one
  static void PreCacheSE(const IDs& seIDs, Action onFinishCB);
  static void PreCacheIcons(const Entries& entries, Action onFinishCB);

  // One thing each, for groups of the caller's own: they notify his latch once it is there or counts as done.
  using Latch = std::shared_ptr<waitGroupObj>;
  static LCB getPilotImage(int32_t pilotID, const std::string& pinName,
                           const std::string& tag = "");  // and his icon
  static void getPliotIcon(int32_t ID, const std::string& pinName, const Latch& wobj);
  static void getRobotPartIcon(const std::string& pinName, const Latch& wobj);
  static void getWeaponIcon(const std::string& pinName, const Latch& wobj);
  static void getRobotIcon(const std::string& pinName, const Latch& wobj);
  static void getItemIcon(const std::string& pinName, const Latch& wobj);
  static Task getBGM(std::string voiceID, Latch wobj);
  static Task getSE(std::string voiceID, Latch wobj);
  static Task getVoice(std::string voiceID, Latch wobj);
  static void methodRunByInstance(const Action& fn) { fn(); }

  // Shows a pilot where his row places him. A later call for the same widget wins, whichever picture comes
  // first. The second form is for tasks.
  static void getPilotImage_texIns(int32_t pilotID, const std::string& pinName, Ref<engine::Picture> tex,
                                   Action cb, bool singleThread = false);
  static Task getPilotImage_tex(int32_t pilotID, std::string pinName, Ref<engine::Picture> tex, Action cb);

  static bool isVaildResourceName(const std::string& resID, const IDs& blackList = {"0"});
};
