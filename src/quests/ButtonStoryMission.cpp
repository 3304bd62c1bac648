/*
 * Fills a story quest's button and passes the quest to onClieckCB on a tap.
 */
#include "quests/ButtonStoryMission.h"

#include "assets/ButtonAddSound.h"
#include "wire/master/quests.h"

COMPONENT(ButtonStoryMission, TilteLabel, selfButton)

void ButtonStoryMission::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(selfButton)->clicked.add(this, [this] {
    // The callback may be unset, and then a tap does nothing.
    if (onClieckCB) onClieckCB(m_data);
  });
}

void ButtonStoryMission::init(const Ptr<QuestDSData>& data, bool show) {
  m_data = data;
  TilteLabel->text = show ? std::string(data->Name) : "???";
  selfButton->setEnabled(show);  // which also fades a closed one
}
