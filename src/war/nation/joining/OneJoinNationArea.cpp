/*
 * Writes a zone's number, kind and ground into its slot; the kind is a text key made from WarType,
 * so 1 gives [WARFB0001].
 */
#include "war/nation/joining/OneJoinNationArea.h"

#include "engine/text/format.h"
#include "engine/ui/Label.h"
#include "ui/widgets/captions.h"
#include "wire/master/war.h"

COMPONENT(OneJoinNationArea, areaCaption, areaLabel, fontBackLabel, landLabel)

void OneJoinNationArea::setup(const WarLocalDS& zone) {
  caption(areaCaption, "[20482A]");
  writeOn(areaLabel, std::to_string(zone.ID));
  caption(fontBackLabel, engine::formatText("[WARFB{0:0000}]", zone.WarType));
  writeOn(landLabel, zone.GroundDesc);
}
