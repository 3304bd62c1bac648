/*
 * Sets up the four tabs of the hub and passes the chosen one on to it. tabs() ties each type to
 * its caption, button and pictures, and both the setup and choose walk that table. A click ends in
 * choose, which marks the tab and lets the hub show its topics.
 */
#include "quests/MissionTypePart.h"

#include "assets/ButtonAddSound.h"
#include "core/Common.h"
#include "engine/text/text.h"
#include "engine/ui/Grid.h"
#include "ui/widgets/TabManager.h"

COMPONENT(MissionTypePart, ButtonMain, ButtonEvent, ButtonChar, ButtonWeekly, BGMain, BGEvent, BGChar,
          BGWeekly, iconMain, iconEvent, iconChar, iconWeekly, bar)

using missionType = MissionPanel::missionType;

struct MissionTypePart::Tab {
  missionType type;
  const char* caption;
  Ref<engine::Button> button;
  Ref<Object> BG, icon;
};

auto MissionTypePart::tabs() const -> std::vector<Tab> {
  return {{missionType::Main, "[MISSION_MAIN]", ButtonMain, BGMain, iconMain},
          {missionType::Char, "[MISSION_CHAR]", ButtonChar, BGChar, iconChar},
          {missionType::Weekly, "[MISSION_WEEKLY]", ButtonWeekly, BGWeekly, iconWeekly},
          {missionType::Event, "[MISSION_EVENT]", ButtonEvent, BGEvent, iconEvent}};
}

void MissionTypePart::onFirstActive() {
  for (const Tab& tab : tabs()) {
    TabManager::captionButton(tab.button, tab.caption);
    // The type is captured by value because the table is a temporary that is gone when a click
    // comes.
    ButtonAddSound::addNormalBtnSound(tab.button)->clicked.add(this, [this, type = tab.type] {
      choose(type, false);
    });
  }
  // Lower case lets \"CN\" match \"cn\". In these three editions the pilots' tab is hidden, and
  // this must be settled before the bar places its buttons.
  const std::string edition = engine::toLower(Common::locationFunctionControl);
  ButtonChar->object().setActive(edition != "cn" && edition != "jp" && edition != "en");
  bar->place();  // the others close the gap
}

void MissionTypePart::choose(missionType type, bool isFirst) const {
  // The flag is set before ShowMissionTopic, so the hub already has it when the topics change.
  MissionPanel::instance->isPilotQuest = type == missionType::Char;
  for (const Tab& tab : tabs()) {
    tab.BG->setActive(tab.type == type);
    tab.icon->setActive(tab.type != type);
  }
  MissionPanel::instance->ShowMissionTopic(type, isFirst);
}
