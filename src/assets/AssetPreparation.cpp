/*
 * Keeps the callback given to Process and calls it with uid, and true from OnPrepared or false
 * from HandleError. Without a callback the outcome is not passed on, though an error is still
 * stored and logged.
 */
#include "assets/AssetPreparation.h"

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
