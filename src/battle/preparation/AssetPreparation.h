// One thing that must be there before a battle begins. Each kind knows where it may be found: at hand, or in
// a bundle, which the battle's resource manager then gives it.
//
// A step reports exactly once whether it succeeded, if need be within `Process`.
#pragma once

#include "assets/takeAsset.h"
#include "core/prelude.h"
#include "engine/bundles/Bundle.h"
#include "engine/ui/foresee.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>

class AssetPreparation : public std::enable_shared_from_this<AssetPreparation> {
 public:
  using OnCompleted = std::function<void(bool isSuccess, int32_t id)>;

  AssetPreparation(std::string groupID, std::string assetID);  // without the white space around it
  virtual ~AssetPreparation() = default;

  virtual void OnPrepared();  // reports success
  virtual Task StartPrepare(
      engine::BundlePtr bundle);  // takes the asset out; null: there is no bundle for it
  virtual void Process(OnCompleted callback);
  // What the client ships for it, to be decoded beforehand; nothing where a bundle holds it.
  virtual std::optional<engine::Foreseen> shipped() const { return std::nullopt; }

  int32_t uid = 0;  // given by the resource manager
  const std::string groupID, assetID;
  int32_t error = 0;  // of Common

 protected:
  void HandleError(int32_t code);
  void RequestBundle(const std::string& name);  // of its group
  void OnAssetReady(int32_t result, engine::BundlePtr bundle);

  // Takes the asset out of its bundle in the background, keeps it and reports. A battle that is gone by then
  // hears nothing.
  template <class Handle>
  void take(engine::BundlePtr bundle, std::function<void(Handle)> keep) {
    takeAsset<Handle>(std::move(bundle), assetID, false,
                      [step = weak_from_this(), keep = std::move(keep)](Handle asset, int32_t code) {
                        const auto self = step.lock();
                        if (!self) return;
                        if (!asset) return self->HandleError(code);
                        keep(std::move(asset));
                        self->OnPrepared();
                      });
  }

 private:
  OnCompleted callback;
};
