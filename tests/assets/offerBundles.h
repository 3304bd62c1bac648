// Bundles that lie on the device already, with a list that names them: nothing is fetched.
#pragma once

#include "assets/AssetBundleManager.h"
#include "data/persist/AssetLinkData.h"
#include "data/persist/SaveDataManager.h"

#include <string>
#include <vector>

struct OfferedBundle {
  std::string category, name, archive;
};

// In place of all that were offered before.
inline void offerBundles(const std::vector<OfferedBundle>& bundles) {
  std::string groups;
  for (const OfferedBundle& bundle : bundles) {
    const std::string url = "http://127.0.0.1/" + bundle.category + "/" + bundle.name;
    engine::BundleCache::keep(url, 1, bundle.archive);
    groups += "<Group name=\"" + bundle.category + "\"><Links><Link name=\"" + bundle.name + "\" url=\"" +
              url + "\" ver=\"1\"/></Links></Group>";
  }
  SaveDataManager::instance()->AssetLinkSave(
      make<AssetLinkData>({"1", "<Root><Groups>" + groups + "</Groups></Root>"}));
  if (const Ref<AssetBundleManager> former = AssetBundleManager::Instance()) former->object().destroyNow();
  AssetBundleManager::Instance()->VerifyAssetLink("1", "");
  AssetBundleManager::Instance()->Initialize();
}
