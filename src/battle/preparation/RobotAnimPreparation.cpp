/*
 * Waits until RobotAnimManager has one motion ready. Process finishes at once if it is cached;
 * otherwise it listens to the manager's two events and asks for the motion. The first event with
 * this step's id ends the listening and reports success or the error.
 */
#include "battle/preparation/RobotAnimPreparation.h"

#include "assets/AssetBundleManager.h"
#include "robots/models/RobotAnimManager.h"

RobotAnimPreparation::RobotAnimPreparation(std::string animID)
    : AssetPreparation(AssetBundleManager::ASSET_CATEGORY_ROBOT_ANIM, std::move(animID)) {}

// A clip that the client ships is there before the call returns.
void RobotAnimPreparation::Process(OnCompleted callback) {
  AssetPreparation::Process(std::move(callback));
  const auto& manager = RobotAnimManager::Instance();
  if (manager->IsAnimCached(assetID)) return OnPrepared();
  // Both listeners go on before PrepareAnimation, which may raise an event within the call; added
  // later, they would miss it.
  RobotAnimManager::animReadyEvent.add(this, &RobotAnimPreparation::OnAnimReadyEvent);
  RobotAnimManager::animFailedEvent.add(this, &RobotAnimPreparation::OnAnimFailed);
  manager->PrepareAnimation(assetID);
}

void RobotAnimPreparation::OnAnimReadyEvent(const std::string& animID) {
  if (animID != assetID) return;
  // Comes before OnPrepared, so a further event for the same motion cannot complete the step
  // twice.
  stopListening();
  OnPrepared();
}

void RobotAnimPreparation::OnAnimFailed(const std::string& animID, int32_t error) {
  if (animID != assetID) return;
  stopListening();
  HandleError(error);
}

void RobotAnimPreparation::stopListening() {
  RobotAnimManager::animReadyEvent.remove(this, &RobotAnimPreparation::OnAnimReadyEvent);
  RobotAnimManager::animFailedEvent.remove(this, &RobotAnimPreparation::OnAnimFailed);
}
