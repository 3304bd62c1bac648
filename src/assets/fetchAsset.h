// Asks for a bundle, takes the asset of the same name out of it, and gives the bundle back.
#pragma once

#include "assets/AssetBundleManager.h"
#include "assets/takeAsset.h"

// Null comes with an error of Common. With `singleThread`, one that the device has already is there before
// the call returns.
template <class Handle>
void fetchAsset(const std::string& category, const std::string& name, BundleErrorHandleMethod policy,
                bool singleThread, std::function<void(Handle, int32_t)> taken) {
  using Bundles = AssetBundleManager;
  Bundles::Instance()->RequestAsset(
      category, name,
      [singleThread, taken = std::move(taken)](const std::string& group, const std::string& asked,
                                               int32_t result, engine::BundlePtr bundle) {
        if (result != Bundles::RESULT_SUCCESS) return taken(nullptr, Bundles::errorOf(result));
        takeAsset<Handle>(std::move(bundle), asked, singleThread, [=](Handle asset, int32_t error) {
          Bundles::Instance()->UnloadAsset(group, asked);
          taken(std::move(asset), error);
        });
      },
      policy, singleThread);
}
