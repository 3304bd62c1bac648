/*
 * Chooses the bundle category and the asset names for pictures of robots and pilots, and leaves
 * all further work to ImagePreparation. Pilots also pass on their ID as text.
 */
#include "robots/models/iconPreparations.h"

#include "assets/AssetBundleManager.h"
#include "core/enumerations.h"
#include "engine/system/Preferences.h"

using Bundles = AssetBundleManager;

namespace {

constexpr const char* ICON_SUFFIX = "_icon";

std::string imageSuffix() {
  const int32_t quality = engine::preferences().getInt("GLOBAL_PIC_QUA");
  // Every value other than LowQuality takes the larger picture. For a pilot "abc", low quality
  // gives "abc_cg_1024" and "000_unknow_cg_1024", so both names always agree in size.
  return quality == Common::PictureQuaType::LowQuality ? "_cg_1024" : "_cg_2048";
}

}  // namespace

RobotIconPreparation::RobotIconPreparation(const std::string& assetID, Cache& caches)
    : ImagePreparation(Bundles::ASSET_CATEGORY_ROBOT_ICON, assetID, caches, "r0000") {}

PilotIconPreparation::PilotIconPreparation(const std::string& pilotName, int32_t pilotID, Cache& caches)
    : ImagePreparation(Bundles::ASSET_CATEGORY_PILOT_ICON, pilotName + ICON_SUFFIX, caches, "000_unknow_icon",
                       std::to_string(pilotID)) {}

PilotImagePreparation::PilotImagePreparation(const std::string& pilotName, int32_t pilotID, Cache& caches)
    : ImagePreparation(Bundles::ASSET_CATEGORY_PILOT_IMAGE, pilotName + imageSuffix(), caches,
                       "000_unknow" + imageSuffix(), std::to_string(pilotID)) {}
