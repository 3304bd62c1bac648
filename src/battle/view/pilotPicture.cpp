#include "battle/view/pilotPicture.h"

#include "battle/flow/BattleResourceManager.h"
#include "engine/text/text.h"
#include "engine/ui/Picture.h"
#include "wire/master/pilots.h"

void showPilotPicture(engine::Picture& picture, Object& moving, const Ptr<PilotDSData>& pilot,
                      bool isGreatMoment) {
  const bool isSecond = isGreatMoment && pilot && !engine::trim(pilot->PinName02).empty();
  const auto portrait = !pilot     ? nullptr
                        : isSecond ? BattleResourceManager::GetPilotImage2(pilot->ID)
                                   : BattleResourceManager::GetPilotImage(pilot->ID);
  if (!portrait) {
    setPortrait(picture, engine::loadPicture("Textures/UnknownIcon/000_unknow_cg_1024"));
    moving.setLocalScale({1.2f, 1.2f, 1});
    moving.setLocalPosition({-436, 131, 1});
    return;
  }
  setPortrait(picture, portrait);
  const float scale = static_cast<float>(pilot->ScalingRatio) / 10000;
  moving.setLocalScale({scale, scale, 1});
  moving.setLocalPosition({-(isSecond ? pilot->Pin02XaxisSet : pilot->XaxisSet),
                           isSecond ? pilot->Pin02YaxisSet : pilot->YaxisSet, 1});
}

void setPortrait(engine::Picture& picture, engine::TexturePtr portrait) {
  if (portrait) picture.resize(*picture.height * portrait->width() / portrait->height(), picture.height);
  picture.texture = std::move(portrait);
}
