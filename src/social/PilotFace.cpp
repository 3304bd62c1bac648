/*
 * Draws a pilot's marks and level from the row with his ID.
 */
#include "social/PilotFace.h"

#include "data/store/DataManager.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/pilotMarks.h"
#include "wire/master/pilots.h"

COMPONENT(PilotFace, PilotIcon, PilotBG, rankSprite, LVLabel)

static constexpr int32_t unknownPilot = 2100011;

void PilotFace::show(int32_t pilotID, int32_t level) {
  const PilotMarks marks{.icon = PilotIcon, .rank = rankSprite, .frame = PilotBG};
  const auto rows = DataManager::instance()->GetPilotDataList();
  auto row = rows.first(&PilotDSData::ID, pilotID);
  if (!row) row = rows.first(&PilotDSData::ID, unknownPilot);
  row ? showPilotRow(*row, marks) : hidePilot(marks);
  caption(LVLabel, "[10085]", level);
}

void PilotFace::showUnknown() { show(unknownPilot, 1); }
