/*
 * Shows a pilot from his master row and opens his quests in the hub on a tap.
 */
#include "quests/ButtonPilotQuest.h"

#include "data/store/DataManager.h"
#include "quests/MissionPanel.h"
#include "ui/widgets/pilotMarks.h"
#include "wire/master/pilots.h"

COMPONENT(ButtonPilotQuest, rankSprite, PilotBG, PilotIcon, NameLabel)

void ButtonPilotQuest::onFirstActive() {
  component<engine::Button>()->clicked.add(this,
                                           [this] { MissionPanel::instance->ShowPilotMission(pilotID); });
}

void ButtonPilotQuest::init(int32_t m_pilotID) {
  const auto row = DataManager::instance()->GetPilotDataList().first(&PilotDSData::ID, m_pilotID);
  // An unknown id leaves the button as it was, pilotID included.
  if (!row) return;
  pilotID = row->ID;
  NameLabel->text = std::string(row->Name);
  // The two empty marks are his type and rein sprites, which this button lacks.
  showPilotRow(*row, {PilotIcon, rankSprite, PilotBG, {}, {}});
}
