// A developer's sums: how much was downloaded, and what weighs most. It is fed and switched by hand.
#pragma once

#include "core/async/Singleton.h"
#include "core/containers/Pair.h"

#include <string>
#include <vector>

class ResourceDownloadedCounter : public Singleton<ResourceDownloadedCounter> {
 public:
  using Sizes = std::vector<Pair<std::string, int64_t>>;  // name and bytes

  float AssetBundleCnt = 0, EventBannerCnt = 0, DSCnt = 0;  // bytes
  float AssetBundleCntKB = 0, EventBannerCntKB = 0, DSCntKB = 0;
  float AssetBundleCntMB = 0, EventBannerCntMB = 0, DSCntMB = 0;
  Sizes ABList, EventBannerList;

  bool Reset = false;        // keeps the sums at 0
  bool PrintList = false;    // logs both lists, once
  bool PrintABList = false;  // logs the names of the bundles, once

  void addAssetBundle(const std::string& cat, const std::string& name, const std::string& url);
  void addEventBanner(const std::string& name, int64_t size);

  void onStep() override;
};
