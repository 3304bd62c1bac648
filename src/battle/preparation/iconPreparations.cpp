/*
 * Settles for each kind of picture the bundle group, the asset id, the placeholder and the cache
 * key; ImagePreparation does the rest.
 */
#include "battle/preparation/iconPreparations.h"

#include "assets/AssetBundleManager.h"
#include "assets/ImageManager.h"

using Bundles = AssetBundleManager;

RobotIconPreparation::RobotIconPreparation(const std::string& assetID, Cache& caches)
    : ImagePreparation(Bundles::ASSET_CATEGORY_ROBOT_ICON, assetID, caches, "r0000") {}

// Pilot 12 gets the key "12" here and in PilotImagePreparation, so icons and images need separate
// caches, or the first one kept would stand for both.
PilotIconPreparation::PilotIconPreparation(const std::string& pilotName, int32_t pilotID, Cache& caches)
    : ImagePreparation(Bundles::ASSET_CATEGORY_PILOT_ICON, pilotName + ImageManager::ICON_SUFFIX, caches,
                       "000_unknow_icon", std::to_string(pilotID)) {}

PilotImagePreparation::PilotImagePreparation(const std::string& pilotName, int32_t pilotID, Cache& caches)
    : ImagePreparation(Bundles::ASSET_CATEGORY_PILOT_IMAGE, pilotName + ImageManager::IMAGE_SUFFIX(), caches,
                       "000_unknow" + ImageManager::IMAGE_SUFFIX(), std::to_string(pilotID)) {}
