/*
 * Puts a part, once ModelPreparation has made its clone in go, onto the unit's model with its type
 * and booster effect, then completes the step, which it also does when there is no model.
 */
#include "battle/preparation/RobotPartPreparation.h"

#include "assets/AssetBundleManager.h"
#include "robots/models/UnitModel.h"

RobotPartPreparation::RobotPartPreparation(std::string assetID, UnitModel& model, int32_t type, Cache& caches,
                                           std::string boostID)
    : ModelPreparation(AssetBundleManager::ASSET_CATEGORY_ROBOT_PART, std::move(assetID), caches),
      unitModel(&model),
      partType(type),
      boostID(std::move(boostID)) {}

void RobotPartPreparation::OnPrepared() {
  if (unitModel) unitModel->UpdateModel(go, partType, boostID);
  ModelPreparation::OnPrepared();
}
