/*
 * Gets one effect ready through the effect manager. A cached effect is done at once; otherwise the
 * preparation waits for the ready event that names its id.
 */
#include "battle/view/effects/EffectPreparation.h"

#include "assets/effects/EffectManager.h"
#include "core/Common.h"

EffectPreparation::EffectPreparation(std::string aID)
    : AssetPreparation(EffectManager::ASSET_CATEGORY, std::move(aID)) {}

std::optional<engine::Foreseen> EffectPreparation::shipped() const {
  return engine::Foreseen{"templates", EffectManager::pathOf(assetID)};
}

void EffectPreparation::Process(OnCompleted callback) {
  // The base gets the callback first, since OnPrepared can follow within this very call.
  AssetPreparation::Process(std::move(callback));
  const auto& manager = EffectManager::instance;
  if (manager->IsEffectCached(assetID)) return OnPrepared();
  // Listening starts before the request, so an answer given during Prepare is not missed.
  EffectManager::effectReadyEvent.add(this, &EffectPreparation::OnEffectReadyEvent);
  manager->Prepare(assetID);
}

// An empty id tells that some effect cannot be had, and nobody knows which.
void EffectPreparation::OnEffectReadyEvent(const std::string& effectID) {
  if (!effectID.empty() && effectID != assetID) return;
  EffectManager::effectReadyEvent.remove(this, &EffectPreparation::OnEffectReadyEvent);
  effectID.empty() ? HandleError(Common::ERROR_DSDATA_LIST_NOT_FOUND) : OnPrepared();
}
