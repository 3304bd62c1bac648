/*
 * Chooses a pilot's portrait, then sizes, scales and shifts it by the pilot's row; every path
 * through showPilotPicture and placePortrait ends in place(), which also handles a missing
 * portrait.
 */
#include "battle/view/pilotPicture.h"

#include "battle/flow/BattleResourceManager.h"
#include "engine/text/text.h"
#include "engine/ui/Picture.h"
#include "wire/master/pilots.h"

namespace {

void place(engine::Picture& picture, Object& moving, engine::TexturePtr portrait, float scale,
           engine::Vec2 at) {
  // The placeholder has a fixed scale and position, which override whatever the caller passed.
  if (!portrait) {
    portrait = engine::loadPicture(unknownPilot);
    scale = 1.2f;
    at = {-436, 131};
  }
  setPortrait(picture, std::move(portrait));
  moving.setLocalScale({scale, scale, 1});
  moving.setLocalPosition({at, 1});
}

// The row counts in ten-thousandths: 12000 enlarges to 1.2.
float scaleOf(const PilotDSData& pilot) { return static_cast<float>(pilot.ScalingRatio) / 10000; }

}  // namespace

void showPilotPicture(engine::Picture& picture, Object& moving, const Ptr<PilotDSData>& pilot,
                      bool isGreatMoment) {
  const bool isSecond = isGreatMoment && pilot && !engine::trim(pilot->PinName02).empty();
  // A blank second name falls back to the usual portrait. If the name is there but its picture is
  // not, the placeholder appears instead.
  if (!isSecond)
    return placePortrait(picture, moving, pilot,
                         pilot ? BattleResourceManager::GetPilotImage(pilot->ID) : nullptr);
  place(picture, moving, BattleResourceManager::GetPilotImage2(pilot->ID), scaleOf(*pilot),
        {-pilot->Pin02XaxisSet, pilot->Pin02YaxisSet});
}

void placePortrait(engine::Picture& picture, Object& moving, const Ptr<PilotDSData>& pilot,
                   engine::TexturePtr portrait) {
  if (!pilot) return place(picture, moving, nullptr, 1, {0, 0});
  place(picture, moving, std::move(portrait), scaleOf(*pilot), {-pilot->XaxisSet, pilot->YaxisSet});
}

void setPortrait(engine::Picture& picture, engine::TexturePtr portrait) {
  // The height must be set. At 500 high, a portrait of 1024 by 2048 becomes 250 wide; null clears
  // the picture and keeps its size.
  if (portrait) picture.resize(*picture.height * portrait->width() / portrait->height(), picture.height);
  picture.texture = std::move(portrait);
}
