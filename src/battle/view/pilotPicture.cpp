#include "battle/view/pilotPicture.h"

#include "battle/flow/BattleResourceManager.h"
#include "engine/ui/Picture.h"
#include "wire/master/pilots.h"

void showPilotPicture(engine::Picture& picture, Object& moving, const Ptr<PilotDSData>& pilot) {
  const auto portrait = pilot ? BattleResourceManager::GetPilotImage(pilot->ID) : nullptr;
  if (!portrait) {
    picture.texture = engine::loadPicture("Textures/UnknownIcon/000_unknow_cg_1024");
    moving.setLocalScale({1.2f, 1.2f, 1});
    moving.setLocalPosition({-436, 131, 1});
    return;
  }
  const float scale = static_cast<float>(pilot->ScalingRatio) / 10000;
  picture.texture = portrait;
  moving.setLocalScale({scale, scale, 1});
  moving.setLocalPosition({-pilot->XaxisSet, pilot->YaxisSet, 1});
}
