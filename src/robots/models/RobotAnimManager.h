// The clips of robots, by their id, for the whole run.
#pragma once

#include "core/async/Singleton.h"
#include "engine/animation/Clip.h"
#include "engine/bundles/Bundle.h"

#include <map>
#include <set>
#include <string>

class RobotAnimManager : public Singleton<RobotAnimManager> {
 public:
  engine::ClipPtr GetAnim(const std::string& animID) const;  // null when it was not loaded
  bool IsAnimCached(const std::string& animID) const { return animList.contains(animID); }
  bool HasAnim(const std::string& animID) const;  // loaded, or to be had

  // Loads one; exactly one of the events tells how it went, perhaps within the call.
  void PrepareAnimation(const std::string& animID);
  static inline Event<const std::string&> animReadyEvent;
  static inline Event<const std::string&, int32_t> animFailedEvent;  // with an error of Common

  Task Init();
  Task PreLoadAnimation();  // all that can be downloaded

 private:
  void StartLoadAnim(const std::string& assetID, engine::BundlePtr bundle);
  void keep(const std::string& animID);
  void ErrorHandle(const std::string& animID, int32_t e);

  bool _isInit = false;
  std::set<std::string> prepareList;  // asked for and not here yet
  std::map<std::string, engine::ClipPtr> animList;
};
