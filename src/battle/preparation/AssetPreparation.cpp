/*
 * Holds the callback that Process receives and reports success or failure through it, with the
 * step's uid. RequestBundle asks for a bundle, and OnAssetReady turns the result into an error or
 * hands the bundle to the battle's resource manager.
 */
#include "battle/preparation/AssetPreparation.h"

#include "assets/AssetBundleManager.h"
#include "battle/flow/BattleResourceManager.h"
#include "core/Debug.h"
#include "engine/text/text.h"

AssetPreparation::AssetPreparation(std::string groupID, std::string assetID)
    : groupID(std::move(groupID)), assetID(engine::trim(assetID)) {}

void AssetPreparation::OnPrepared() {
  if (callback) callback(true, uid);
}

Task AssetPreparation::StartPrepare(engine::BundlePtr) { co_await engine::nextFrame(); }

void AssetPreparation::Process(OnCompleted callback) { this->callback = std::move(callback); }

void AssetPreparation::HandleError(int32_t code) {
  error = code;
  Debug::LogError("AssetPreparation Fail:", code);
  if (callback) callback(false, uid);
}

// The battle may be gone by the time that the bundle is there.
void AssetPreparation::RequestBundle(const std::string& name) {
  // The request holds only a weak pointer, so it doesn't keep the step alive. The step must be
  // owned by a shared pointer, or the answer would find nobody.
  AssetBundleManager::Instance()->RequestAsset(
      groupID, name,
      [step = weak_from_this()](const auto&, const auto&, int32_t result, engine::BundlePtr bundle) {
        if (const auto self = step.lock()) self->OnAssetReady(result, std::move(bundle));
      },
      BundleErrorHandleMethod::NO_RETRY);
}

void AssetPreparation::OnAssetReady(int32_t result, engine::BundlePtr bundle) {
  if (result != AssetBundleManager::RESULT_SUCCESS)
    HandleError(AssetBundleManager::errorOf(result));
  else if (const auto& manager = BattleResourceManager::instance)
    manager->OnPreparationAssetReady(*this, std::move(bundle));
}
